#include <stdexcept>

#include "engine/app/Inspection.h"
#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/draw/Words.h"

// language German: as after a choice in the settings, for the scenes that follow.
static const bool speaks =
    Scenario::Add("language", [](const std::string& name) { Words::SetLanguage(name); });

// translated: the labels that are shown fit and can be read in every language.
static const bool translates = Scenario::Add("translated", [](const std::string&) {
  const std::string before = Words::Language();
  std::string flaws;
  for (const std::string& language : Words::Languages()) {
    Words::SetLanguage(language);
    Scenario::Frame();
    if (const std::string cut = Inspection::CutLabels(); !cut.empty()) flaws += Cat("\n", language, ":", cut);
  }
  Words::SetLanguage(before);
  if (!flaws.empty()) throw std::runtime_error(flaws);
});
