/*
 * Keeps one SQLite connection and turns Json values into parameters and result rows into Json
 * objects. Query prepares a statement, binds its values by position, steps it to the end and
 * gathers the rows, while RunAll runs several statements that take no values. A statement that
 * fails leaves as a std::runtime_error with SQLite's message, and Transaction relies on that to
 * roll back.
 */
#include "server/Sql.h"

#include <sqlite3.h>

#include <memory>
#include <stdexcept>

#include "engine/base/Text.h"

namespace {
void Bind(sqlite3_stmt* statement, int place, const Json& value) {
  if (value.IsNull()) {
    sqlite3_bind_null(statement, place);
  } else if (value.GetKind() == Json::Kind::Number) {
    // Only this kind goes in as a double; the other numbers, and Bool, are bound below as 64-bit
    // integers.
    sqlite3_bind_double(statement, place, value.Number());
  } else if (value.IsNumber() || value.GetKind() == Json::Kind::Bool) {
    sqlite3_bind_int64(statement, place, value.Long());
  } else {
    const std::string text = value.IsText() ? value.Text() : value.Print();
    // SQLITE_TRANSIENT makes SQLite copy the bytes, since the local string is gone before the
    // statement is stepped.
    sqlite3_bind_text(statement, place, text.data(), int(text.size()), SQLITE_TRANSIENT);
  }
}

Json Column(sqlite3_stmt* statement, int place) {
  switch (sqlite3_column_type(statement, place)) {
    case SQLITE_NULL:
      return {};
    case SQLITE_INTEGER:
      return sqlite3_column_int64(statement, place);
    case SQLITE_FLOAT:
      return sqlite3_column_double(statement, place);
    default:
      const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, place));
      // The byte count keeps text whole that has a zero in it. It is asked for after the text,
      // whose conversion may change it.
      return std::string(text, size_t(sqlite3_column_bytes(statement, place)));
  }
}
}  // namespace

Sql::Sql(const std::string& file) {
  try {
    if (sqlite3_open(file.c_str(), &file_) != SQLITE_OK) throw std::runtime_error(Cat("cannot open ", file));
    sqlite3_busy_timeout(file_, 2000);
    RunAll("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
  } catch (...) {
    // The destructor does not run for a constructor that throws, and a failed open can still leave
    // a handle to close.
    sqlite3_close(file_);
    throw;
  }
}

Sql::~Sql() { sqlite3_close(file_); }

void Sql::RunAll(Statement statements) {
  if (sqlite3_exec(file_, statements.text, nullptr, nullptr, nullptr) != SQLITE_OK)
    throw std::runtime_error(sqlite3_errmsg(file_));
}

std::vector<Json> Sql::Query(Statement statement, const std::vector<Json>& values) {
  sqlite3_stmt* query = nullptr;
  int state = sqlite3_prepare_v2(file_, statement.text, -1, &query, nullptr);
  // Finalizes on every way out, exceptions included; a null statement from a failed prepare does
  // no harm.
  const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(query, sqlite3_finalize);
  std::vector<Json> rows;
  if (state == SQLITE_OK) {
    // SQLite counts parameters from 1.
    for (size_t i = 0; i < values.size(); ++i) Bind(query, int(i) + 1, values[i]);
    while ((state = sqlite3_step(query)) == SQLITE_ROW) {
      Json& row = rows.emplace_back();
      for (int i = 0; i < sqlite3_column_count(query); ++i)
        row.Set(sqlite3_column_name(query, i), Column(query, i));
    }
  }
  // Holds the error of the prepare or of the last step; only SQLITE_DONE means that the statement
  // ran to its end.
  if (state != SQLITE_DONE) throw std::runtime_error(Cat(sqlite3_errmsg(file_), " in ", statement.text));
  return rows;
}

int Sql::Changes() const { return sqlite3_changes(file_); }

void Sql::Transaction(const std::function<void()>& work) {
  // Takes the write lock at once, so work cannot read first and then fail to become a writer. It
  // stands outside the try: a nested call fails here and leaves the rollback to the outer one.
  RunAll("BEGIN IMMEDIATE");
  try {
    work();
    RunAll("COMMIT");
  } catch (...) {
    // Not RunAll, because a failing rollback would then throw in place of the first error.
    sqlite3_exec(file_, "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}
