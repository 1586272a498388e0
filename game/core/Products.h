/*
 * Keeps one list, PRODUCTS, and expands it three times: into a preference for each product, into a
 * constexpr table that ties each preference to its constant's name and its built-in store name,
 * and into the calls of VisitFields. A new row in the list therefore reaches all three at once.
 * PRODUCT is defined just before each expansion and undefined right after it, since each needs
 * another meaning for the same rows.
 */
#pragma once
// What the store calls our products. Preferences can override the names; the tables of the shop set most.
#include "game/data/Property.h"

// Name, key of the preference that overrides it, and the store's name below "com.velmora.zestoria.".
// clang-format off
#define PRODUCTS(PRODUCT) \
  PRODUCT(IAP_GEM_NEW, "IAP_GEM_NEW", "104gem01") \
  PRODUCT(IAP_GEM_PACK1, "IAP_GEM_PACK1", "104gem001") \
  PRODUCT(IAP_GEM_PACK2, "IAP_GEM_PACK2", "104gem02") \
  PRODUCT(IAP_GEM_PACK3, "IAP_GEM_PACK3", "104gem03") \
  PRODUCT(IAP_GEM_PACK4, "IAP_GEM_PACK4", "104gem04") \
  PRODUCT(IAP_GEM_PACK5, "IAP_GEM_PACK5", "104gem05") \
  PRODUCT(IAP_GEM_PACK6, "IAP_GEM_PACK6", "104gem06") \
  PRODUCT(IAP_GEM_PACK7, "IAP_GEM_PACK7", "gem07") \
  PRODUCT(IAP_GEM_PACK8, "IAP_GEM_PACK8", "gem08") \
  PRODUCT(IAP_COMBO1, "IAP_COMBO1", "104combo01") \
  PRODUCT(IAP_COMBO2, "IAP_COMBO2", "104combo02") \
  PRODUCT(IAP_COMBO3, "IAP_COMBO3", "104combo03") \
  PRODUCT(IAP_COMBO4, "IAP_COMBO4", "104combo04") \
  PRODUCT(IAP_COMBO5, "IAP_COMBO5", "combo05") \
  PRODUCT(IAP_COMBO6, "IAP_COMBO6", "combo06") \
  PRODUCT(IAP_WELCOMEPACK, "IAP_WELCOMEPACK", "welcomepack") \
  PRODUCT(IAP_WELCOMEPACK_SALE, "IAP_WELCOMEPACK_SALE", "welcomepacksale") \
  PRODUCT(IAP_SUPER_WELCOMEPACK, "IAP_SUPER_WELCOMEPACK", "supperwelcomepack") \
  PRODUCT(IAP_SUPER_WELCOMEPACK_SALE, "IAP_SUPER_WELCOMEPACK_SALE", "supperwelcomepacksale") \
  PRODUCT(IAP_MEGA_WELCOMEPACK, "IAP_MEGA_WELCOMEPACK", "megawelcomepack") \
  PRODUCT(IAP_MEGA_WELCOMEPACK_SALE, "IAP_MEGA_WELCOMEPACK_SALE", "megawelcomepacksale") \
  PRODUCT(IAP_PiggyBank, "IAP_PiggyBank", "pigybank") \
  PRODUCT(IAP_Bundle1, "IAP_Bundle1", "bundle01") \
  PRODUCT(IAP_Bundle1_Sale, "IAP_Bundle1_Sale", "104bundle01sale") \
  PRODUCT(IAP_LimatedSale, "IAP_LimatedSale", "bundle01pre") \
  PRODUCT(IAP_StarterKit1, "IAP_StarterKit1", "104kit01") \
  PRODUCT(IAP_StarterKit1_Sale, "IAP_StarterKit1_Sale", "kit01sale") \
  PRODUCT(IAP_StarterKit2, "IAP_StarterKit2", "kit02") \
  PRODUCT(IAP_StarterKit2_Sale, "IAP_StarterKit2_Sale", "kit02sale") \
  PRODUCT(IAP_HELPER_PACK, "IAP_HELPER_PACK", "helperpack") \
  PRODUCT(IAP_SeasonPass, "IAP_SeasonPass", "seasonpass") \
  PRODUCT(IAP_SeasonPassSale, "IAP_SeasonPass_Sale", "seasonpassale") \
  PRODUCT(IAP_FEATURE_PACK1, "IAP_FEATURE_PACK1", "featurepack01") \
  PRODUCT(IAP_FEATURE_PACK2, "IAP_FEATURE_PACK2", "featurepack02") \
  PRODUCT(IAP_FEATURE_PACK3, "IAP_FEATURE_PACK3", "featurepack03") \
  PRODUCT(IAP_FEATURE_PACK1_SALE, "IAP_FEATURE_PACK1_SALE", "featurepack01sale") \
  PRODUCT(IAP_FEATURE_PACK2_SALE, "IAP_FEATURE_PACK2_SALE", "featurepack02sale") \
  PRODUCT(IAP_FEATURE_PACK3_SALE, "IAP_FEATURE_PACK3_SALE", "featurepack03sale") \
  PRODUCT(IAP_REMOVE_ADS, "IAP_REMOVE_ADS", "removeads") \
  PRODUCT(IAP_REMOVE_ADS_NORMAL, "IAP_REMOVE_ADS_NORMAL", "removeads01") \
  PRODUCT(IAP_REMOVE_ADS_SALE, "IAP_REMOVE_ADS_SALE", "removeadsale")
// clang-format on

#define STORE_ID(id) "com.velmora.zestoria." id

struct Products {
// STORE_ID joins two literals side by side, so the id must itself be a literal: "gem07" becomes
// the common prefix followed by gem07. This full name is the preference's default, used while its
// key has no value.
#define PRODUCT(name, key, id) static inline Preference<std::string> name{key, STORE_ID(id)};
  PRODUCTS(PRODUCT)
#undef PRODUCT

  struct Names {
    // Points at the static preference itself, so a reader gets the override that is in force now,
    // not a copy from the start.
    const Preference<std::string>* product;
    // Both view string literals, which live as long as the program. The constant is the C++ name
    // and can differ from the preference's key: IAP_SeasonPassSale has the key
    // "IAP_SeasonPass_Sale".
    std::string_view constant, builtIn;  // the latter is the store's name where nothing overrides it
  };
#define PRODUCT(name, key, id) Names{&name, #name, STORE_ID(id)},
  // The rows keep the order of PRODUCTS. The table can be constexpr because the addresses of
  // static members are known before the program runs.
  static constexpr Names names[] = {PRODUCTS(PRODUCT)};
#undef PRODUCT

  template <class Visitor>
  static void VisitFields(Visitor&& visit) {
// The members are static, so the visitor receives an ordinary pointer to a preference, not a
// pointer to member, and needs no Products object.
#define PRODUCT(name, key, id) visit(#name, &Products::name);
    PRODUCTS(PRODUCT)
#undef PRODUCT
  }
};
