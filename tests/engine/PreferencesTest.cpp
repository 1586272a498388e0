/*
 * Puts a key-value store through its static interface and reads back what it kept, often after
 * opening the file anew. The fixture gives each test an open store in a folder of its own and
 * takes the onNewKey hook out for that time. Later tests damage the file, kill child processes at
 * work or take permissions away, and then look at what survived. The store is shared by the whole
 * process, so a test closes it before it forks or writes the database file itself.
 */
#include "engine/storage/Preferences.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
// Set only in a forked child: the trace hook takes one off for every SQL statement that starts and
// kills the process when it gets to 0.
int statementsToLive = 0;  // 0: the process lives on
}

class PreferencesTest : public testing::Test {
 protected:
  std::string folder = Cat(testing::TempDir(), "preferences", int(getpid()));
  std::string file = folder + "/preferences.db";
  // Taken out before the constructor opens the store and put back by the destructor, so other
  // tests find the hook as it was.
  void (*onNewKey)(std::string_view) = std::exchange(Preferences::onNewKey, nullptr);

  PreferencesTest() {
    Files::MakeFolder(folder);
    Preferences::Open(file);
  }
  ~PreferencesTest() override {
    Preferences::Close();
    Files::Remove(folder);
    Preferences::onNewKey = onNewKey;
  }
  // No Close comes first, so a test that calls this with the store open also tries opening over an
  // open store.
  void Reopen() { Preferences::Open(file); }
};

TEST_F(PreferencesTest, KeepValuesOfEveryKindFromRunToRun) {
  // The least int, written as a difference because 2147483648 alone does not fit an int.
  Preferences::SetInt("gems", -2147483647 - 1);
  // A third has no exact binary form, so the equality below holds only if the full double comes
  // back.
  Preferences::SetFloat("time", 1.0 / 3);
  Preferences::SetText("name", "Zoë '\"; DROP TABLE preferences; --");
  Preferences::SetText("unset", "");
  Preferences::SetText("gone", "x");
  Preferences::Delete("gone");
  Reopen();
  EXPECT_EQ(Preferences::Int("gems"), -2147483647 - 1);
  EXPECT_EQ(Preferences::Float("time"), 1.0 / 3);
  EXPECT_EQ(Preferences::Text("name"), "Zoë '\"; DROP TABLE preferences; --");
  // An empty text is a saved value: it wins over the fallback, while a deleted key does not.
  EXPECT_TRUE(Preferences::Has("unset"));
  EXPECT_EQ(Preferences::Text("unset", "fallback"), "");
  EXPECT_FALSE(Preferences::Has("gone"));
  EXPECT_EQ(Preferences::Text("gone", "fallback"), "fallback");
}

TEST_F(PreferencesTest, ReadNumbersOfTheOtherKindButNoTexts) {
  Preferences::SetInt("whole", 3);
  Preferences::SetFloat("decimal", -2.75);
  Preferences::SetFloat("huge", 1e12);
  Preferences::SetText("text", "5");
  // The 9 is a fallback that no conversion here could give. -2.75 is cut towards zero to -2, 1e12
  // is beyond an int and so gives 9, and the text "5" is not parsed.
  EXPECT_EQ(Preferences::Float("whole", 9), 3);
  EXPECT_EQ(Preferences::Int("decimal", 9), -2);
  EXPECT_EQ(Preferences::Int("huge", 9), 9);
  EXPECT_EQ(Preferences::Int("text", 9), 9);
  EXPECT_EQ(Preferences::Float("text", 9), 9);
  EXPECT_EQ(Preferences::Text("whole", "none"), "none");
}

TEST_F(PreferencesTest, ListKeysByPrefixAndDeleteAll) {
  // Written out of order, so the sorted answer below can't come from the order of writing.
  for (const char* key : {"KeyDone2_1", "KeyDone1_2", "KeyDone1_1", "KeyDon", "Z"})
    Preferences::SetInt(key, 1);
  EXPECT_EQ(Preferences::Keys("KeyDone1_"), (std::vector<std::string>{"KeyDone1_1", "KeyDone1_2"}));
  Preferences::DeleteAll();
  Reopen();
  EXPECT_TRUE(Preferences::Keys().empty());
}

TEST_F(PreferencesTest, AnExceptionTakesBackOnlyTheTransactionsItLeaves) {
  Preferences::SetInt("coins", 100);
  {
    Preferences::Transaction outer;
    Preferences::SetInt("coins", 50);
    // The exception is caught inside the outer scope. Only the inner transaction is left by it,
    // which brings coins from 0 back to 50 and drops item; the outer one ends normally and keeps
    // 50 and level.
    try {
      Preferences::Transaction inner;
      Preferences::SetInt("coins", 0);
      Preferences::SetInt("item", 1);
      throw std::runtime_error("no such item");
    } catch (const std::exception&) {
    }
    EXPECT_EQ(Preferences::Int("coins"), 50);
    EXPECT_FALSE(Preferences::Has("item"));
    Preferences::SetInt("level", 2);
  }
  Reopen();
  EXPECT_EQ(Preferences::Int("coins"), 50);
  EXPECT_EQ(Preferences::Int("level"), 2);
  EXPECT_FALSE(Preferences::Has("item"));
}

// A child writes numbers and tells each through a pipe once it is written, until it is killed.
TEST_F(PreferencesTest, LoseNothingThatWasWrittenWhenTheProcessIsKilled) {
  // An SQLite connection must not be carried across a fork, so the child opens its own.
  Preferences::Close();
  int pipes[2];
  ASSERT_EQ(pipe(pipes), 0);
  pid_t child = fork();
  if (child == 0) {
    Preferences::Open(file);
    // Numbers share 500 pairs of keys: 1234 overwrites a234 and b234. The letter of the text
    // follows from the number, so a pair that was only half written would show.
    for (int i = 0;; ++i) {
      {
        Preferences::Transaction together;
        Preferences::SetInt(Cat("a", i % 500), i);
        Preferences::SetText(Cat("b", i % 500), std::string(200, char('a' + i % 26)));
      }
      Preferences::SetInt("last", i);
      if (write(pipes[1], &i, sizeof i) != sizeof i) _exit(1);
    }
  }
  int confirmed = 0;
  while (confirmed < 6000) ASSERT_EQ(read(pipes[0], &confirmed, sizeof confirmed), int(sizeof confirmed));
  // SIGKILL can't be caught, so neither Close nor a destructor runs in the child.
  kill(child, SIGKILL);
  waitpid(child, nullptr, 0);
  // The parent's own writing end has to go first, or the loop below would wait forever for the end
  // of the pipe. The loop then takes the numbers still in the pipe, as these were confirmed too.
  close(pipes[1]);
  while (read(pipes[0], &confirmed, sizeof confirmed) == sizeof confirmed) {
  }
  close(pipes[0]);

  Reopen();
  EXPECT_GE(Preferences::Int("last"), confirmed);
  for (int i = confirmed - 499; i <= confirmed; ++i) {
    // The child may have gone on after its last report. With 6000 confirmed, a1 should hold 5501
    // but may already hold 6001, so the text is checked against the number found.
    int found = Preferences::Int(Cat("a", i % 500));
    EXPECT_GE(found, i);
    EXPECT_EQ(Preferences::Text(Cat("b", i % 500)), std::string(200, char('a' + found % 26)));
  }
}

// It is killed at each step of making a broken file anew.
TEST_F(PreferencesTest, KeepWhatCouldBeReadWhenTheProcessIsKilledOverABrokenFile) {
  for (int i = 0; i < 500; ++i) Preferences::SetText(Cat("key", i), std::string(100, 'x'));
  Preferences::Close();
  std::string torn = *Files::Read(file);
  torn.replace(torn.size() / 2, 4096, 4096, '\7');
  Files::Write(file, torn);
  // SQLite runs this for each new connection, and forked children inherit it, so the store is
  // traced from its first statement. The parent is not killed, as its counter stays 0.
  const int traced =
      sqlite3_auto_extension(reinterpret_cast<void (*)()>(+[](sqlite3* database, char**, const void*) {
        return sqlite3_trace_v2(
            database, SQLITE_TRACE_STMT,
            [](unsigned, void*, void*, void*) {
              if (statementsToLive > 0 && --statementsToLive == 0) raise(SIGKILL);
              return 0;
            },
            nullptr);
      }));
  ASSERT_EQ(traced, SQLITE_OK);
  // Steps are 1, 98, 195 and so on up to 1456. The file is not restored in between, so each child
  // goes on from what the killed one before it left.
  for (int steps = 1; steps < 1500; steps += 97) {
    const pid_t child = fork();
    if (child == 0) {
      statementsToLive = steps;
      Preferences::Open(file);
      _exit(0);
    }
    waitpid(child, nullptr, 0);
  }
  sqlite3_reset_auto_extension();
  Reopen();
  EXPECT_GT(Preferences::Keys("key").size(), 100u);
  EXPECT_TRUE(Preferences::Has(Preferences::lossMark));
}

TEST_F(PreferencesTest, SetABrokenFileAsideAndBeginANewOne) {
  for (int i = 0; i < 500; ++i) Preferences::SetText(Cat("key", i), std::string(100, 'x'));
  Preferences::Close();
  std::string whole = *Files::Read(file);
  std::string torn = whole;
  // The first 4096 bytes stay, and with them the SQLite header, so this file still looks like a
  // database at its start; the short text does not even do that.
  for (size_t i = 4096; i < torn.size(); ++i) torn[i] = char(i * 7);
  for (const std::string& broken : {std::string("This is no database, though it is long enough."), torn}) {
    Files::Write(file, broken);
    ExpectError("preferences are broken: " + file);
    ExpectError("kept as " + file + ".broken");
    Preferences::Open(file);
    EXPECT_EQ(Preferences::Keys(), std::vector<std::string>{Preferences::lossMark});
    Preferences::SetInt("new", 1);
    Reopen();
    EXPECT_EQ(Preferences::Int("new"), 1);
    Preferences::Close();
  }
  // The second broken file gets a name of its own instead of replacing the first, and is kept byte
  // for byte.
  EXPECT_EQ(Files::Read(file + ".broken2"), torn);
  EXPECT_EQ(OpenExpectedErrors(), 0);
  EXPECT_EQ(ErrorCount(), 0);
}

TEST_F(PreferencesTest, SaveWhatCanBeReadOfABrokenFile) {
  for (int i = 0; i < 500; ++i) Preferences::SetText(Cat("key", i), std::string(100, 'x'));
  Preferences::Close();
  std::string torn = *Files::Read(file);
  std::fill_n(torn.begin() + long(torn.size()) / 2 / 4096 * 4096, 4096, '\xff');  // one page in its middle
  Files::Write(file, torn);
  ExpectError("preferences are broken: ");
  ExpectError("kept as ");
  Preferences::Open(file);
  Reopen();
  // A page of 4096 bytes has room for at most 40 texts of 100 letters, so the loss of one must
  // leave more than 400 of the 500.
  EXPECT_GT(Preferences::Keys().size(), 400u);
  EXPECT_TRUE(Preferences::Has("key0") && Preferences::Has("key499"));
}

TEST_F(PreferencesTest, GoOnInMemoryWhereNothingCanBeWritten) {
  EXPECT_TRUE(Preferences::AreKept());
  ExpectError("cannot open the preferences");
  const std::string missing = folder + "/no/such";
  // The folder does not exist yet, so no file can be made and the values live in memory until
  // TryAgain succeeds.
  Preferences::Open(missing + "/preferences.db");
  Preferences::SetInt("coins", 5);
  Preferences::TryAgain();
  EXPECT_EQ(Preferences::Int("coins"), 5);
  EXPECT_FALSE(Preferences::AreKept());

  Files::MakeFolder(missing);
  Preferences::TryAgain();
  EXPECT_TRUE(Preferences::AreKept());
  // Opening again shows that the 5 went to the file and was not just still in memory.
  Preferences::Open(missing + "/preferences.db");
  EXPECT_EQ(Preferences::Int("coins"), 5);
}

// A killed process leaves its latest values in the log beside the file.
TEST_F(PreferencesTest, ReadWhatCannotBeWrittenAndWriteItOnceThatIsPossible) {
  constexpr uid_t nobody = 65534;
  for (const bool wasKilled : {false, true}) {
    // With 0555 the file can be read but nothing can be created beside it; with 0 it can't even be
    // reached.
    for (const mode_t mode : {0555, 0}) {
      SCOPED_TRACE(Cat(wasKilled, " ", mode));
      Preferences::Close();
      Files::Remove(folder);
      Files::MakeFolder(folder);
      // A child writes the value, so the parent holds no connection from before the permissions
      // change. Leaving without Close stands for being killed.
      if (const pid_t child = fork(); child == 0) {
        Preferences::Open(file);
        Preferences::SetInt("gems", 7);
        if (!wasKilled) Preferences::Close();
        _exit(0);
      } else {
        waitpid(child, nullptr, 0);
      }
      const bool isReadable = mode != 0;
      chmod(folder.c_str(), mode);
      // Only the effective user changes. The real one stays root, so getuid() is still 0 below and
      // the way back is open.
      if (getuid() == 0) ASSERT_EQ(seteuid(nobody), 0);  // whom permissions bind
      ExpectError(isReadable && wasKilled ? "attempt to write a readonly database"
                                          : "cannot open the preferences");
      Preferences::Open(file);
      EXPECT_EQ(Preferences::Int("gems"), isReadable ? 7 : 0);
      Preferences::SetInt("coins", 5);
      Preferences::TryAgain();
      EXPECT_FALSE(Preferences::AreKept());

      // Root has to be back first, as the other user does not own the folder and could not change
      // its mode.
      if (getuid() == 0) ASSERT_EQ(seteuid(0), 0);
      chmod(folder.c_str(), 0755);
      Preferences::TryAgain();
      // A file that could not be read is not mixed with what has begun without it.
      EXPECT_EQ(Preferences::AreKept(), isReadable);
      Reopen();
      EXPECT_EQ(Preferences::Int("gems"), 7);
      // Where the file was unreadable, the 5 set in the meantime is given up and the 7 in the file
      // stays.
      EXPECT_EQ(Preferences::Int("coins"), isReadable ? 5 : 0);
      EXPECT_EQ(OpenExpectedErrors(), 0);
    }
  }
}
