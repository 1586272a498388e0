#pragma once
// Labels that show a term with named values, which stand as {[name]} in its words.
#include <map>

#include "engine/draw/Image.h"
#include "game/core/Singleton.h"

class I18nManager : public SingletonPersistent<I18nManager> {
 public:
  using Params = std::map<std::string, std::string>;

  // A term that does not exist is shown as it stands. Values that are terms are translated, too.
  static void SetLabelTerm(Text& label, const std::string& newTerm, const Params& paramValues = {});
  static std::string GetTextI18n(const std::string& term, const Params& paramValues = {});
  static bool CheckTermExist(std::string_view term) { return Words::Has(term); }
  static std::string GetCurrentLanguage() { return Words::Language(); }
  static void ChangeLanguage(std::string_view language) { Words::SetLanguage(language); }
};

struct I18nExtension {
  static void SetTextI18n(Text& label, const std::string& key, const I18nManager::Params& paramValues = {}) {
    I18nManager::SetLabelTerm(label, key, paramValues);
  }
  static std::string GetTextI18n(const std::string& term, const I18nManager::Params& paramValues = {}) {
    return I18nManager::GetTextI18n(term, paramValues);
  }
};

ENUM(KVValueType, INT, FLOAT, STRING)

struct KeyValueObj {
  std::string key, value;
  KVValueType type = KVValueType::INT;
  FIELDS(KeyValueObj, key, value, type)
};

// Gives the label beside it a term.
class I18nText : public Component {
 public:
  std::string key;
  std::vector<KeyValueObj> i18n_params;  // of two with the same name the later one counts
  FIELDS(I18nText, key, i18n_params)

  void OnStarted() override;
};
