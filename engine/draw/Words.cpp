/*
 * Looks up a term in the current language, then in English, and fills values into the words found.
 * A language's table is read from its JSON file on first use and kept for the rest of the run, so
 * SetLanguage merely changes which table is asked first. Its counter lets whoever keeps finished
 * text notice that the language has changed.
 */
#include "engine/draw/Words.h"

#include <filesystem>
#include <set>
#include <unordered_map>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
using Table = std::unordered_map<std::string, std::string>;

const std::string first = "English";
// Copies first and so has to be defined below it.
std::string current = first;
int changes = 0;

// Read when first asked for.
const Table& TableOf(const std::string& language) {
  static std::unordered_map<std::string, Table> tables;
  // The empty table goes in before the file is read, so a failure is logged once and not tried
  // again. Its address stays the same while other languages are added, which the pointers from
  // Look rely on.
  auto [found, isNew] = tables.try_emplace(language);
  if (!isNew) return found->second;
  const std::string name = Cat("texts/", language, ".json");
  const auto text = Files::Read(Files::Asset(name));
  std::string error;
  const Json json = Json::Parse(text.value_or("{}"), &error);
  if (!text || !error.empty()) LogError(Cat(name, ": ", text ? error : "can't be read"));
  for (const auto& [term, words] : json.Members())
    if (!found->second.emplace(term, words.Text()).second)
      LogError(Cat(name, ": \"", term, "\" stands there twice"));
  return found->second;
}

// Empty words count as lacking, so that English steps in for an entry without a translation.
const std::string* Look(std::string_view term) {
  const std::string key(term);
  for (const std::string& language : {current, first}) {
    const Table& table = TableOf(language);
    if (auto found = table.find(key); found != table.end() && !found->second.empty()) return &found->second;
  }
  return nullptr;
}
}  // namespace

std::vector<std::string> Words::Languages() {
  // A set, since several asset folders may hold the same language.
  std::set<std::string> found;
  for (const std::string& folder : Files::AssetFolders())
    for (const std::string& file : Files::List(folder + "/texts"))
      if (file.ends_with(".json")) found.insert(file.substr(0, file.size() - 5));
  return {found.begin(), found.end()};
}

void Words::SetLanguage(std::string_view language) {
  if (language == current || Files::Asset(Cat("texts/", language, ".json")).empty()) return;
  current = language;
  ++changes;
}

const std::string& Words::Language() { return current; }
int Words::Changes() { return changes; }
bool Words::Has(std::string_view term) { return Look(term) != nullptr; }

std::string Words::Get(std::string_view term, const Terms& values) {
  if (const std::string* words = Look(term)) return Fill(*words, values);
  static std::set<std::string, std::less<>> missing;
  if (!term.empty() && missing.emplace(term).second) LogError(Cat("no words for \"", term, "\""));
  return std::string(term);
}

std::string Words::InEnglish(std::string_view term) {
  const Table& table = TableOf(first);
  const auto found = table.find(std::string(term));
  return found == table.end() ? std::string(term) : found->second;
}

// What a value brings in isn't searched again, and a placeholder without a value stays as text.
std::string Words::Fill(std::string_view text, const Terms& values) {
  std::string filled;
  for (size_t at = 0; at < text.size();) {
    const size_t end = text[at] == '{' ? text.find('}', at) : text.npos;
    const std::string* value = nullptr;
    if (end != text.npos) {
      std::string_view name = text.substr(at + 1, end - at - 1);
      size_t place = 0;
      int wanted = -1;
      if (name.starts_with('[') && name.ends_with(']')) name = name.substr(1, name.size() - 2);
      else if (!ReadNumber(name, wanted)) wanted = -1, name = {};
      // Places count unnamed values alone: with {"", "a"}, {"who", "Bo"}, {"", "b"} the text "{1}"
      // becomes "b".
      for (const auto& [key, each] : values) {
        if (wanted >= 0 ? key.empty() && int(place) == wanted : !name.empty() && key == name) value = &each;
        place += key.empty();
      }
    }
    if (value) filled += *value, at = end + 1;
    else filled += text[at++];
  }
  return filled;
}
