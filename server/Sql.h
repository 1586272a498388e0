#pragma once
// The server's SQLite file. Statements are literals and values go in as parameters, so nothing that a client
// sends can become SQL.
//   const Json account = sql.Row("SELECT * FROM accounts WHERE id = ?", id);
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Json.h"

struct sqlite3;

class Sql {
 public:
  struct Statement {
    const char* text;
    consteval Statement(const char* literal) : text(literal) {}
  };

  explicit Sql(const std::string& file);  // everything here throws when it fails
  ~Sql();
  Sql(const Sql&) = delete;

  // Rows are objects by the names of their columns. Lists and objects are stored as their JSON.
  std::vector<Json> Rows(Statement statement, const auto&... values) {
    return Query(statement, {Json(values)...});
  }
  Json Row(Statement statement, const auto&... values) {  // null when there is none
    std::vector<Json> rows = Rows(statement, values...);
    return rows.empty() ? Json() : std::move(rows.front());
  }
  int Run(Statement statement, const auto&... values) {  // how many rows it changed
    Rows(statement, values...);
    return Changes();
  }
  void RunAll(Statement statements);
  void Transaction(const std::function<void()>& work);  // an exception takes all of it back

 private:
  sqlite3* file_ = nullptr;
  std::vector<Json> Query(Statement statement, const std::vector<Json>& values);
  int Changes() const;
};
