import type { LucideIcon } from "lucide-react-native";
import Bath from "lucide-react-native/icons/bath";
import Bike from "lucide-react-native/icons/bike";
import Briefcase from "lucide-react-native/icons/briefcase";
import Car from "lucide-react-native/icons/car";
import Cigarette from "lucide-react-native/icons/cigarette";
import Coffee from "lucide-react-native/icons/coffee";
import Dumbbell from "lucide-react-native/icons/dumbbell";
import Flower2 from "lucide-react-native/icons/flower-2";
import Gift from "lucide-react-native/icons/gift";
import Hammer from "lucide-react-native/icons/hammer";
import Heart from "lucide-react-native/icons/heart";
import Hotel from "lucide-react-native/icons/hotel";
import IceCreamCone from "lucide-react-native/icons/ice-cream-cone";
import Luggage from "lucide-react-native/icons/luggage";
import Martini from "lucide-react-native/icons/martini";
import PenTool from "lucide-react-native/icons/pen-tool";
import PencilRuler from "lucide-react-native/icons/pencil-ruler";
import Pill from "lucide-react-native/icons/pill";
import Printer from "lucide-react-native/icons/printer";
import Sandwich from "lucide-react-native/icons/sandwich";
import Scissors from "lucide-react-native/icons/scissors";
import ScissorsLineDashed from "lucide-react-native/icons/scissors-line-dashed";
import Shirt from "lucide-react-native/icons/shirt";
import ShoppingBag from "lucide-react-native/icons/shopping-bag";
import ShoppingBasket from "lucide-react-native/icons/shopping-basket";
import Smartphone from "lucide-react-native/icons/smartphone";
import Store from "lucide-react-native/icons/store";
import Utensils from "lucide-react-native/icons/utensils";

import type { StoreType } from "./storeTypes";

export const StoreTypeIcons: Record<StoreType | "Other", LucideIcon> = {
  "Adult Store": Heart,
  "Barber Shop": Scissors,
  Bar: Martini,
  "Beauty Salon": Flower2,
  "Bike Rental": Bike,
  Cafe: Coffee,
  "Car Rental": Car,
  "Convenience Store": ShoppingBasket,
  Deli: Sandwich,
  "Dessert Shop": IceCreamCone,
  "Dry Cleaner": Shirt,
  "Electronics Store": Smartphone,
  "Fitness Center": Dumbbell,
  "Hair Salon": ScissorsLineDashed,
  "Hardware Store": Hammer,
  Hotel,
  "Luggage Storage": Luggage,
  Office: Briefcase,
  Pharmacy: Pill,
  "Print Shop": Printer,
  Restaurant: Utensils,
  "Retail Store": ShoppingBag,
  "Shipping Store": Printer,
  "Smoke Shop": Cigarette,
  "Souvenir Shop": Gift,
  "Stationary Store": PencilRuler,
  "Tattoo Parlor": PenTool,
  "The UPS Store": Store,
  "Travel Agency": Store,
  "Wellness Center": Bath,
  Other: Store,
};

const icons = new Map(Object.entries(StoreTypeIcons));

export const resolveStoreTypeIcon = (type?: string | null) => icons.get(type ?? "") ?? Store;
