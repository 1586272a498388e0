/*
 * Puts translated terms into labels. SetLabelTerm is the way for labels and also serves I18nText,
 * which hands over its listed values once it starts; GetTextI18n only returns the words.
 */
#include "game/ui/labels/I18nManager.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

COMPONENT(I18nManager, Component);
COMPONENT(I18nText, Component);

void I18nManager::SetLabelTerm(Text& label, const std::string& newTerm, const Params& paramValues) {
  if (newTerm.empty() || !CheckTermExist(newTerm)) {
    if (!newTerm.empty()) LogError(Cat("Term not Existed : ", newTerm));
    return label.SetText(newTerm);
  }
  // The values are translated now, in the current language, and handed to the label as finished
  // words.
  Terms values;
  for (const auto& [name, value] : paramValues)
    values.emplace_back(name, CheckTermExist(value) ? Words::Get(value) : value);
  label.SetTerm(newTerm, std::move(values));
}

// Unlike SetLabelTerm this puts the values in as they stand, even when one is itself a term.
std::string I18nManager::GetTextI18n(const std::string& term, const Params& paramValues) {
  return Words::Get(term, Terms(paramValues.begin(), paramValues.end()));
}

void I18nText::OnStarted() {
  I18nManager::Params values;
  for (const KeyValueObj& param : i18n_params) values[param.key] = param.value;
  I18nManager::SetLabelTerm(object().Need<Text>(), key, values);
}
