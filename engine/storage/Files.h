#pragma once
// Where the program keeps its files, and whole files read and written. Errors are logged with the path.
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Files {
 public:
  // Folders without a slash at their end. They are made when first asked for, and only for their owner.
  static const std::string& Data();     // saves and downloads
  static const std::string& Config();   // what belongs to this device
  static const std::string& Program();  // of the executable
  // Puts data and config into one folder. Call it before anything is read.
  static void UseFolder(const std::string& folder);

  // The assets: the first folder that has a file of this name counts.
  static const std::vector<std::string>& AssetFolders();
  static void UseAssetFolders(std::vector<std::string> folders);
  static std::string Asset(std::string_view name);  // its path, empty when there is none

  // `name` below `folder`. Empty when the name would lead out of it: absolute, with "..", or over a link.
  // For every name that comes from outside the program.
  static std::string Join(const std::string& folder, std::string_view name);

  static std::optional<std::string> Read(const std::string& path);
  // A reader finds the old file or the new one, never half of it. Makes the folders on the way.
  static bool Write(const std::string& path, std::string_view content);
  static bool Exists(const std::string& path);
  static long long Size(const std::string& path);  // in bytes, -1 when there is no such file
  // Paths relative to the folder, sorted; files only when `deep`, else also folders.
  static std::vector<std::string> List(const std::string& folder, bool deep = false);
  static bool MakeFolder(const std::string& path);
  static bool Remove(const std::string& path);  // with all it contains; true when nothing is left
  static bool Copy(const std::string& from, const std::string& to);  // a file or a whole folder
  static bool Move(const std::string& from, const std::string& to);  // replaces a file
};
