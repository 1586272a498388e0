/*
 * Hands typed reads and writes straight to Preferences and keeps no state of its own. Keys share
 * one store with everything else that calls Preferences, so a new key must not collide with one
 * used elsewhere.
 */
#pragma once
// Plain preferences, outside of the player's save: they are never sent to the server.
#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"

class DataUtils {
 public:
  static void SetInt(std::string_view k, int v) { Preferences::SetInt(k, v); }
  static void SetFloat(std::string_view k, float v) { Preferences::SetFloat(k, v); }
  static void SetString(std::string_view k, std::string_view v) { Preferences::SetText(k, v); }
  static int GetInt(std::string_view k, int v = 0) { return Preferences::Int(k, v); }
  // The cast narrows the result to float, so a number with more digits than a float holds comes
  // back rounded.
  static float GetFloat(std::string_view k, float v = 0) { return float(Preferences::Float(k, v)); }
  static std::string GetString(std::string_view k, std::string_view v = {}) {
    return Preferences::Text(k, v);
  }
  static bool HasKey(std::string_view k) { return Preferences::Has(k); }
  static void DeleteKey(std::string_view k) { Preferences::Delete(k); }
  static void DeleteAll() { Preferences::DeleteAll(); }
  static void LogException(const std::exception& exception) { LogError(exception.what()); }
  // The text goes in front: "load" and an exception saying "bad key" are logged as "load : bad
  // key".
  static void LogException(std::string_view data, const std::exception& exception) {
    LogError(Cat(data, " : ", exception.what()));
  }
};
