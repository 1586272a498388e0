#include "game/data/DataCategories.h"

#include "engine/storage/Secrets.h"

std::string DataSocial::TokenSource::Get() const {
  // Earlier versions kept it in the save.
  if (std::string old = owner.GetString("fbToken"); !old.empty()) {
    Secrets::Set("fbToken", old);
    owner.Delete("fbToken");
  }
  return Secrets::Get("fbToken");
}
void DataSocial::TokenSource::Set(const std::string& token) {
  owner.Delete("fbToken");
  Secrets::Set("fbToken", token);
}
