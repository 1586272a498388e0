// levels SOURCE DATABASE CONTENT [report]
// Makes the configuration database: the hand-written tables of SOURCE as they are, the long level tables from
// SOURCE/levels. They go into the folder DATABASE, and packed, with the version file that announces them,
// into the folder CONTENT, from which the game downloads. Nothing is written when a check fails.
// The versions of the bundles are those that tools/bundles has left in CONTENT.
#include <zip.h>

#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/base/Text.h"
#include "tools/levels/Levels.h"

namespace {
namespace fs = std::filesystem;
using Texts = std::map<std::string, std::string>;  // by table name

std::string ReadText(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  std::stringstream text;
  text << file.rdbuf();
  if (!file) throw std::runtime_error(Cat(path.string(), " cannot be read"));
  return text.str();
}

void WriteText(const fs::path& path, const std::string& text) {
  std::ofstream file(path, std::ios::binary);
  file << text;
  if (!file.flush()) throw std::runtime_error(Cat(path.string(), " cannot be written"));
}

Json ReadJson(const fs::path& path) {
  std::string error;
  Json json = Json::Parse(ReadText(path), &error);
  if (!error.empty()) throw std::runtime_error(Cat(path.string(), ": ", error));
  return json;
}

// One level a line.
std::string Print(const Json& table) {
  std::string text = "{";
  for (const auto& [key, value] : table.Members()) {
    text += Cat(text.size() > 1 ? ",\n" : "\n", "  \"", key, "\": ", value.Print());
  }
  return text + "\n}\n";
}

void Pack(const fs::path& path, const Texts& texts) {
  zip_t* zip = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  bool good = zip != nullptr;
  for (const auto& [name, text] : texts) {
    if (!good) break;
    zip_source_t* source = zip_source_buffer(zip, text.data(), text.size(), 0);
    zip_int64_t file = zip_file_add(zip, Cat("Database/", name, ".json").c_str(), source, ZIP_FL_ENC_UTF_8);
    good = file >= 0 && zip_file_set_mtime(zip, zip_uint64_t(file), 0, 0) == 0;
  }
  if (!good || zip_close(zip) != 0) throw std::runtime_error(Cat(path.string(), " cannot be written"));
}

// Changes with every change of a table, so that the game notices.
std::string VersionOf(const Texts& texts) {
  uint64_t hash = 14695981039346656037u;  // FNV-1a
  for (const auto& [name, text] : texts) {
    for (char letter : Cat(name, "\n", text)) hash = (hash ^ uint8_t(letter)) * 1099511628211u;
  }
  return ToText((unsigned long long)(hash >> 32));
}

void Make(const fs::path& source, const fs::path& database, const fs::path& content, bool report) {
  Tables tables;
  Texts texts;
  for (const auto& file : fs::directory_iterator(source)) {
    if (file.path().extension() != ".json") continue;
    tables[file.path().stem()] = ReadJson(file.path());
    texts[file.path().stem()] = ReadText(file.path());
  }
  if (fs::exists(content / "bundles.json")) {
    tables["VersionBundle"] = ReadJson(content / "bundles.json");
    texts.erase("VersionBundle");
  }

  std::vector<Restaurant> restaurants;  // those described so far
  std::string story;
  std::map<int, double> savings;  // each world has its own coins
  Json food = Json::Object();
  for (int id = 1; id <= 8; id++) {
    fs::path path = source / "levels" / Cat("res", id, ".txt");
    if (!fs::exists(path)) continue;
    restaurants.emplace_back(path, ReadText(path));
    if (restaurants.back().id != id)
      throw std::runtime_error(Cat(path.string(), ": describes another restaurant"));
    AddLevelTables(restaurants.back(), tables, savings[restaurants.back().world], report ? &story : nullptr);
    food.Set(ToText((long long)id), restaurants.back().FoodRow());
  }
  tables["Food"] = food;
  for (int world = 1; world <= 3; world++) tables[Cat("ControlKey_", world)] = KeyTable(restaurants, world);
  printf("%s", story.c_str());

  std::vector<std::string> complaints = CheckTables(tables);
  for (const Restaurant& restaurant : restaurants) {
    for (const std::string& complaint : CheckLevels(restaurant, tables)) complaints.push_back(complaint);
  }
  for (const std::string& complaint : complaints) fprintf(stderr, "error: %s\n", complaint.c_str());
  if (!complaints.empty()) throw std::runtime_error("the database has mistakes");

  for (const auto& [name, json] : tables) {
    if (!texts.count(name)) texts[name] = Print(json);
  }
  fs::create_directories(database);
  fs::create_directories(content);
  for (const auto& file : fs::directory_iterator(database)) {  // of a table that is no more
    if (file.path().extension() == ".json" && !texts.count(file.path().stem())) fs::remove(file.path());
  }
  for (const auto& [name, text] : texts) WriteText(database / Cat(name, ".json"), text);
  Pack(content / "Database.zip", texts);
  Json version = ReadJson(source / "online" / "zt_313.json");
  version.Set("db", VersionOf(texts));
  for (const auto& [bundle, its] : tables["VersionBundle"].Members()) version.Set(bundle, its);
  WriteText(content / "zt_313.json", version.Print(true) + "\n");
}
}  // namespace

int main(int count, char** arguments) {
  if (count < 4) return fprintf(stderr, "levels SOURCE DATABASE CONTENT [report]\n"), 2;
  try {
    Make(arguments[1], arguments[2], arguments[3], count > 4);
  } catch (const std::exception& error) {
    fprintf(stderr, "error: %s\n", error.what());
    return 1;
  }
}
