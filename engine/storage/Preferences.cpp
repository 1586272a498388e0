/*
 * Keeps values by key in an SQLite database, behind the static calls of Preferences, which share
 * the one `store`. Open loads the whole table into a map; the getters answer from there, and a Set
 * passes through Change, Save and WriteUnsaved to its row. Transactions are counted, and an undo
 * list takes their changes back when an exception ends them. A broken file is replaced by a new
 * one made from the map, while one that can't be opened for writing is read if possible and its
 * changes wait in memory. Moving the log into the database is left to a thread with its own
 * connection.
 */
#include "engine/storage/Preferences.h"

#include <sqlite3.h>

#include <condition_variable>
#include <exception>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

// All values stand in memory. A change is put into `unsaved` and written at once, or at the end of the
// outermost transaction. What could not be written stays there and is tried again with the next change, or
// by TryAgain.
namespace {
constexpr int checkpointPages = 1000;  // of the write-ahead log, 4 MB

using Value = Preferences::Value;

struct CloseDatabase {
  void operator()(sqlite3* database) const { sqlite3_close_v2(database); }
  void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};
using Database = std::unique_ptr<sqlite3, CloseDatabase>;
using Statement = std::unique_ptr<sqlite3_stmt, CloseDatabase>;

int Connect(const std::string& file, Database& database) {
  sqlite3* opened = nullptr;
  int result = sqlite3_open_v2(file.c_str(), &opened, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
  // Even a failed opening mostly leaves a handle, which must be closed and holds the error text.
  // So it is owned before the result is looked at.
  database.reset(opened);
  if (result != SQLITE_OK) return result;
  // In milliseconds: how long a call waits for a lock that another connection holds.
  sqlite3_busy_timeout(opened, 2000);
  // "normal" writes each commit to the operating system and waits for the disk only at checkpoints.
  return sqlite3_exec(opened, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL", nullptr, nullptr,
                      nullptr);
}

// Where nothing can be written, no lock can be taken either, and nothing made beside the file. With its log,
// a database can then be read only by one who keeps the log's index in memory.
int ConnectToRead(const std::string& file, Database& database) {
  std::string path = file;
  // The percent sign goes first, or it would hit the escapes of the others: "a?b" would end as
  // "a%253fb" instead of "a%3fb".
  for (auto [letter, escaped] : {std::pair{"%", "%25"}, {"?", "%3f"}, {"#", "%23"}})
    ReplaceAll(path, letter, escaped);
  // An immutable file is read without locks, but also without its log, so that way is taken only
  // where there is no log.
  const std::string address =
      Cat("file:", path, Files::Exists(file + "-wal") ? "?vfs=unix-none" : "?immutable=1");
  sqlite3* opened = nullptr;
  const int result =
      sqlite3_open_v2(address.c_str(), &opened, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
  database.reset(opened);
  if (result != SQLITE_OK) return result;
  // Must come before the first read: in this mode the log's index is kept in memory instead of in
  // a shared file.
  return sqlite3_exec(opened, "PRAGMA locking_mode = EXCLUSIVE", nullptr, nullptr, nullptr);
}

// Moves the write-ahead log into the database whenever it has grown long, without holding up the game.
class Checkpoints {
 public:
  // The thread may start in the initializer because it is the last member: lock, flag and
  // condition exist by then.
  explicit Checkpoints(std::string file)
      : file_(std::move(file)), thread_([this](std::stop_token stop) { Work(stop); }) {}

  void Request() {
    {
      std::lock_guard guard(lock_);
      // Requests that arrive before the thread gets to them melt into one.
      wanted_ = true;
    }
    wake_.notify_one();
  }

 private:
  void Work(std::stop_token stop) {
    Database database;
    std::unique_lock guard(lock_);
    // A stop ends the wait, but a request that is still open is carried out first.
    while (wake_.wait(guard, stop, [this] { return wanted_; })) {
      wanted_ = false;
      // Unlocked while the disk works, so that Request does not hold up whoever is saving.
      guard.unlock();
      // The connection is opened at the first request and kept. When that fails, the next request
      // tries again. A passive checkpoint moves what it can without waiting for readers or
      // writers.
      if (database || Connect(file_, database) == SQLITE_OK)
        sqlite3_wal_checkpoint_v2(database.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
      else database.reset();
      guard.lock();
    }
  }

  std::string file_;
  std::mutex lock_;
  std::condition_variable_any wake_;
  bool wanted_ = false;
  std::jthread thread_;  // last, so that it ends before the rest goes
};

struct Undo {
  std::string key;
  // Empty when the key was not there.
  Value before;
};

struct Store {
  std::string file;
  Database database;
  Statement put, remove, begin, commit;  // after the database, so that they go first
  std::unique_ptr<Checkpoints> checkpoints;

  std::map<std::string, Value, std::less<>> values;
  std::set<std::string, std::less<>> unsaved;
  std::vector<Undo> undo;
  std::string why;  // the last write has failed
  int transactions = 0;
  bool failing = false;  // said once, until a write succeeds again
  bool isRead = false;   // all that the file holds

  std::string NextFile() const { return file + ".next"; }
  void Open();
  void ReadOnly();
  void Reconnect();
  int Prepare();
  int Load();
  int ReadRows(const char* query);
  void SetAside();
  int BeginAnew();  // a broken file, with all that is in memory
  void Disconnect();
  void Save();
  int WriteUnsaved();
  int Write(const std::string& key);
  void Change(std::string_view key, Value value);
  void Restore(size_t undoFrom);
};
Store store;

bool IsBroken(int result) {
  // An extended code such as 779 is 0x30B, and its low byte 0x0B is SQLITE_CORRUPT. SQLITE_ERROR
  // counts as well, since a table with other columns fails with it. A locked file or a full disk
  // does not make a file broken.
  result &= 0xFF;  // without the extended part
  return result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR;
}

int Run(const Statement& statement) {
  int result = sqlite3_step(statement.get());
  // Ends the statement, so that it can be bound and run again and holds no lock.
  sqlite3_reset(statement.get());
  return result == SQLITE_DONE ? SQLITE_OK : result;
}

void Store::Open() {
  // This is how things stand when the process ended in BeginAnew between setting the old file
  // aside and moving the next one in. The next file was complete by then.
  if (!Files::Exists(file) && Files::Exists(NextFile())) Files::Move(NextFile(), file);
  int result = Connect(file, database);
  if (result == SQLITE_OK) result = Prepare();
  if (result == SQLITE_OK) result = Load();
  if (IsBroken(result)) {
    LogError(Cat("preferences are broken: ", file, ": ", sqlite3_errmsg(database.get())));
    // Joins the rows that Load could rescue, so BeginAnew writes it into the new file with them.
    values[Preferences::lossMark] = 1;
    result = BeginAnew();
  }
  isRead = result == SQLITE_OK;
  if (isRead) return;
  LogError(Cat("cannot open the preferences, nothing is kept: ", file, ": ", sqlite3_errstr(result)));
  ReadOnly();
}

void Store::ReadOnly() {
  Disconnect();
  isRead = ConnectToRead(file, database) == SQLITE_OK && Load() == SQLITE_OK;
  // Without a database Save writes nothing, and changes gather in `unsaved` until TryAgain gets a
  // connection.
  Disconnect();
}

// A file that could not be read holds more than this run knows, so it stays as it is.
void Store::Reconnect() {
  Disconnect();
  int result = Connect(file, database);
  if (result == SQLITE_OK) result = Prepare();
  // SQLite opens a write-protected file for reading without an error, so it has to be asked.
  if (result == SQLITE_OK && sqlite3_db_readonly(database.get(), "main")) result = SQLITE_READONLY;
  if (result == SQLITE_OK && !isRead) {
    // The callback refuses the first row, which makes the query fail with SQLITE_ABORT. So only an
    // empty table gives SQLITE_OK, and then there is nothing left to read.
    auto refuse = [](void*, int, char**, char**) { return 1; };
    result = sqlite3_exec(database.get(), "SELECT 1 FROM preferences", refuse, nullptr, nullptr);
    isRead = result == SQLITE_OK;
  }
  if (result != SQLITE_OK) Disconnect();
}

int Store::Prepare() {
  int result = sqlite3_exec(database.get(),
                            "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value NOT NULL)",
                            nullptr, nullptr, nullptr);
  auto prepare = [&](Statement& statement, const char* text) {
    // After a failure the rest is skipped, so that the first error is the one returned.
    if (result != SQLITE_OK) return;
    sqlite3_stmt* made = nullptr;
    result = sqlite3_prepare_v3(database.get(), text, -1, SQLITE_PREPARE_PERSISTENT, &made, nullptr);
    statement.reset(made);
  };
  prepare(put,
          "INSERT INTO preferences VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value");
  prepare(remove, "DELETE FROM preferences WHERE key = ?");
  // Takes the write lock at once, so that a busy database shows here and not halfway through the
  // changes.
  prepare(begin, "BEGIN IMMEDIATE");
  prepare(commit, "COMMIT");
  // SQLite calls this after a commit with the number of pages in the log. Setting it replaces
  // SQLite's own automatic checkpoint, which would run within the commit. It captures nothing, as
  // a C callback can't, and so goes to the global `store`.
  auto grown = [](void*, sqlite3*, const char*, int pages) {
    if (pages >= checkpointPages) {
      if (!store.checkpoints) store.checkpoints = std::make_unique<Checkpoints>(store.file);
      store.checkpoints->Request();
    }
    return SQLITE_OK;
  };
  sqlite3_wal_hook(database.get(), grown, nullptr);
  return result;
}

int Store::Load() {
  // The error of this first pass is returned even when the second one gets through, so that Open
  // begins a new file. After other failures, such as a lock, the map is emptied instead of being
  // left with a part.
  int result = ReadRows("SELECT key, value FROM preferences ORDER BY rowid");
  // Of a broken file we save what can be read from either end.
  if (IsBroken(result)) ReadRows("SELECT key, value FROM preferences ORDER BY rowid DESC");
  else if (result != SQLITE_OK) values.clear();
  return result;
}

int Store::ReadRows(const char* query) {
  sqlite3_stmt* made = nullptr;
  int result = sqlite3_prepare_v2(database.get(), query, -1, &made, nullptr);
  Statement rows(made);
  if (result != SQLITE_OK) return result;
  auto text = [&](int column) {
    // The text is fetched before its length, since fetching may convert it. With the length, zero
    // bytes inside survive.
    auto* start = (const char*)sqlite3_column_text(made, column);
    return std::string(start ? start : "", size_t(sqlite3_column_bytes(made, column)));
  };
  while ((result = sqlite3_step(made)) == SQLITE_ROW) {
    Value& value = values[text(0)];
    long long whole = sqlite3_column_int64(made, 1);
    switch (sqlite3_column_type(made, 1)) {
      case SQLITE_INTEGER:
        // 7 stays an int, while 3000000000 does not fit and becomes the double 3000000000.0.
        if (whole == int(whole)) value = int(whole);
        else value = double(whole);
        break;
      case SQLITE_FLOAT:
        value = sqlite3_column_double(made, 1);
        break;
      default:
        value = text(1);
    }
  }
  return result == SQLITE_DONE ? SQLITE_OK : result;
}

void Store::Disconnect() {
  // Its thread ends and closes its connection first. The statements follow, because a database
  // closed before them would stay open behind the scenes, and the callers go on to rename or
  // delete the files.
  checkpoints.reset();
  for (Statement* statement : {&put, &remove, &begin, &commit}) statement->reset();
  database.reset();
}

// Renames the file and its log, for someone who may still rescue them.
void Store::SetAside() {
  // With ".broken1" and ".broken2" there, the next is ".broken3", so earlier ones are not
  // overwritten.
  int number = 1;
  while (Files::Exists(Cat(file, ".broken", number))) ++number;
  std::string aside = Cat(file, ".broken", number);
  // The log goes first: were it left alone, it would be taken for that of the next file.
  if (Files::Exists(file + "-wal")) Files::Move(file + "-wal", aside + "-wal");
  // Only an index of the log, which SQLite can build again.
  Files::Remove(file + "-shm");
  if (Files::Move(file, aside)) LogError(Cat("the broken preferences are kept as ", aside));
}

// The next file is whole before the broken one leaves its place, since the game may be killed at any moment.
int Store::BeginAnew() {
  // Closing would otherwise write the log into the broken file.
  sqlite3_db_config(database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
  Disconnect();
  // An earlier attempt may have been cut short, and its log must not be applied to the new file.
  for (const char* part : {"", "-wal", "-shm"}) Files::Remove(NextFile() + part);
  // The new file is empty, so each value has to be written, not just the recent changes.
  for (const auto& [key, value] : values) unsaved.insert(key);
  int result = Connect(NextFile(), database);
  if (result == SQLITE_OK) result = Prepare();
  if (result == SQLITE_OK) result = WriteUnsaved();
  // Closing the last connection moves the log into the file, so the file can be renamed alone
  // further down.
  Disconnect();
  if (result != SQLITE_OK) return result;
  unsaved.clear();
  SetAside();
  Files::Move(NextFile(), file);
  result = Connect(file, database);
  return result == SQLITE_OK ? Prepare() : result;
}

int Store::Write(const std::string& key) {
  auto found = values.find(key);
  const Statement& statement = found == values.end() ? remove : put;
  // SQLITE_STATIC makes no copy: key and text must stay where they are until Run is through. They
  // do, in `unsaved` and `values`.
  sqlite3_bind_text(statement.get(), 1, key.data(), int(key.size()), SQLITE_STATIC);
  if (found != values.end()) {
    const Value& value = found->second;
    if (auto* whole = std::get_if<int>(&value)) sqlite3_bind_int(put.get(), 2, *whole);
    if (auto* number = std::get_if<double>(&value)) sqlite3_bind_double(put.get(), 2, *number);
    if (auto* text = std::get_if<std::string>(&value))
      sqlite3_bind_text64(put.get(), 2, text->data(), text->size(), SQLITE_STATIC, SQLITE_UTF8);
  }
  return Run(statement);
}

int Store::WriteUnsaved() {
  // A single statement is a transaction by itself, which saves BEGIN and COMMIT. Several go in
  // together or not at all.
  const bool isAlone = unsaved.size() == 1;
  int result = isAlone ? SQLITE_OK : Run(begin);
  for (auto key = unsaved.begin(); result == SQLITE_OK && key != unsaved.end(); ++key) result = Write(*key);
  if (result == SQLITE_OK && !isAlone) result = Run(commit);
  if (result == SQLITE_OK) return result;
  // Read before the rollback, which would replace the message.
  why = sqlite3_errmsg(database.get());
  if (!isAlone) sqlite3_exec(database.get(), "ROLLBACK", nullptr, nullptr, nullptr);
  return result;
}

void Store::Save() {
  if (transactions > 0 || unsaved.empty()) return;
  // Without a file the values live in memory alone, and there is nothing to catch up on.
  if (file.empty()) return unsaved.clear();
  if (!database) return;
  int result = WriteUnsaved();
  bool failed = result != SQLITE_OK;
  // Logged at the first failure of a row of them, not at each change while the disk is full.
  if (failed && !failing) LogError(Cat("cannot save preferences: ", file, ": ", why));
  failing = failed;
  if (failed) {
    // A lock or a full disk may pass, so the keys stay in `unsaved` for the next try.
    if (!IsBroken(result)) return;
    // Writes the whole map, and so the unsaved changes with it.
    if (BeginAnew() != SQLITE_OK) {
      LogError(Cat("cannot begin new preferences, nothing is kept: ", file));
      return Disconnect();
    }
  }
  unsaved.clear();
}

void Store::Change(std::string_view key, Value value) {
  auto found = values.find(key);
  bool none = std::holds_alternative<std::monostate>(value);
  // Deleting what is not there, or setting the same value again, costs no write. The type counts:
  // 1 and 1.0 differ.
  if (found == values.end() ? none : found->second == value) return;
  if (found == values.end() && Preferences::onNewKey) Preferences::onNewKey(key);
  // A new key is noted with an empty value, which tells Restore to erase it.
  if (transactions > 0) undo.push_back({std::string(key), found == values.end() ? Value() : found->second});
  // Here `found` is a real entry, since deleting a missing key has returned above.
  if (none) values.erase(found);
  else if (found == values.end()) values.emplace(key, std::move(value));
  else found->second = std::move(value);
  unsaved.emplace(key);
}

void Store::Restore(size_t undoFrom) {
  // Backwards, so that the oldest value wins: after 1, 2, 3 the list holds 1 and 2, and the key
  // goes back to 2, then to 1. The keys stay in `unsaved`, which at worst writes an old value once
  // more.
  for (; undo.size() > undoFrom; undo.pop_back()) {
    Undo& last = undo.back();
    if (std::holds_alternative<std::monostate>(last.before)) values.erase(last.key);
    else values[last.key] = std::move(last.before);
  }
}
}  // namespace

void Preferences::Open(const std::string& file) {
  Close();
  store.file = file;
  store.Open();
}

void Preferences::Close() {
  // Must come before the connection and the file name go, as it needs both.
  store.Save();
  store.Disconnect();
  store.values.clear();
  store.unsaved.clear();
  store.file.clear();
}

bool Preferences::AreKept() { return store.database && !store.failing; }
void Preferences::TryAgain() {
  // With no file there is nothing to try.
  if (AreKept() || store.file.empty()) return;
  store.Reconnect();
  store.Save();
}

bool Preferences::Has(std::string_view key) { return store.values.contains(key); }
// An empty value stands for deletion, so this takes the same way through undo and saving.
void Preferences::Delete(std::string_view key) { Set(key, Value()); }

void Preferences::DeleteAll() {
  // Makes one write of all the deletions. Keys returns copies, so erasing does not disturb the
  // loop.
  Transaction together;
  for (const std::string& key : Keys()) Delete(key);
}

std::vector<std::string> Preferences::Keys(std::string_view prefix) {
  std::vector<std::string> keys;
  // Keys with the same start are neighbours in the sorted map: of "a", "a.x", "a.y" and "b", the
  // prefix "a." starts at "a.x" and ends at "b".
  for (auto at = store.values.lower_bound(prefix); at != store.values.end() && at->first.starts_with(prefix);
       ++at)
    keys.push_back(at->first);
  return keys;
}

int Preferences::Int(std::string_view key, int fallback) {
  auto found = store.values.find(key);
  if (found == store.values.end()) return fallback;
  if (auto* whole = std::get_if<int>(&found->second)) return *whole;
  auto* number = std::get_if<double>(&found->second);
  // The fraction is cut off, so the bounds lie one beyond those of int: 2147483647.9 still gives
  // 2147483647. Converting anything outside would be undefined.
  return number && *number > -2147483649.0 && *number < 2147483648.0 ? int(*number) : fallback;
}

double Preferences::Float(std::string_view key, double fallback) {
  auto found = store.values.find(key);
  if (found == store.values.end()) return fallback;
  if (auto* number = std::get_if<double>(&found->second)) return *number;
  auto* whole = std::get_if<int>(&found->second);
  // An int is widened, whereas a text gives the fallback.
  return whole ? *whole : fallback;
}

std::string Preferences::Text(std::string_view key, std::string_view fallback) {
  auto found = store.values.find(key);
  auto* text = found == store.values.end() ? nullptr : std::get_if<std::string>(&found->second);
  // Numbers are not turned into text; they give the fallback.
  return text ? *text : std::string(fallback);
}

Preferences::Value Preferences::Get(std::string_view key) {
  auto found = store.values.find(key);
  return found == store.values.end() ? Value() : found->second;
}

void Preferences::Set(std::string_view key, Value value) {
  auto* number = std::get_if<double>(&value);
  // Only NaN differs from itself. SQLite would take it for NULL, which the column refuses, and
  // Change would see a new value each time.
  if (number && *number != *number) return LogError(Cat("preference ", key, " was set to no number"));
  store.Change(key, std::move(value));
  store.Save();
}

// Notes how many exceptions are under way, so that a transaction opened while one unwinds does not
// take it for its own. The place in the undo list separates its changes from those of the outer
// ones.
Preferences::Transaction::Transaction()
    : exceptions_(std::uncaught_exceptions()), undoFrom_(store.undo.size()) {
  ++store.transactions;
}

Preferences::Transaction::~Transaction() {
  // More exceptions than at the start mean that one is leaving this scope. An inner transaction
  // takes back only its own changes.
  if (std::uncaught_exceptions() > exceptions_) store.Restore(undoFrom_);
  // Inner ones keep their undo entries, because an outer one may still have to take them back.
  if (--store.transactions > 0) return;
  store.undo.clear();
  store.Save();
}
