/*
 * Checks file handling on a real disk: joining names, permissions, replacing, copying and listing
 * files, and the errors told on failure. The fixture makes a scratch folder before each test body
 * and removes it afterwards with whatever the test left inside. One test also sets environment
 * variables, which stay set for the rest of the process.
 */
#include "engine/storage/Files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

class FilesTest : public testing::Test {
 protected:
  // The process id keeps test runs that go on side by side out of each other's folder.
  std::string folder = Cat(testing::TempDir(), "files", int(getpid()));
  FilesTest() { Files::MakeFolder(folder); }
  ~FilesTest() override { Files::Remove(folder); }
};

TEST_F(FilesTest, NamesFromOutsideStayInTheirFolder) {
  ASSERT_EQ(symlink("/tmp", (folder + "/link").c_str()), 0);
  ASSERT_EQ(symlink("/tmp/not-there", (folder + "/dangling").c_str()), 0);
  EXPECT_EQ(Files::Join(folder, "a/./b..c//d.txt"), folder + "/a/b..c/d.txt");
  // Both links lead out to /tmp, and a link is refused even if its target does not exist. "a/.."
  // is refused as well, since it comes back to the folder itself and names nothing in it.
  for (std::string name : {"", ".", "..", "/etc/passwd", "../x", "a/../../x", "a/..", "link/x", "dangling"})
    EXPECT_EQ(Files::Join(folder, name), "") << name;
  // The length is spelled out because a plain literal would end at the zero byte and arrive as
  // "a".
  EXPECT_EQ(Files::Join(folder, std::string_view("a\0b", 3)), "");
}

TEST_F(FilesTest, OnlyTheOwnerLooksIntoSavesAndSettings) {
  Files::UseFolder(folder + "/new/games");
  for (const std::string& path : {Files::Data(), Files::Config()}) {
    struct stat made{};
    EXPECT_EQ(stat(path.c_str(), &made), 0);
    EXPECT_EQ(made.st_mode & 0777, 0700u) << path;
  }
}

TEST_F(FilesTest, AFileIsReplacedWholeAndReadBackByteForByte) {
  std::string file = folder + "/new/folder/file.bin", content(300'000, '\0');
  // Mixes zeros, line ends and bytes above 127: i = 100 gives 10000 >> 3 = 1250, whose low byte is
  // 226.
  for (size_t i = 0; i < content.size(); ++i) content[i] = char(i * i >> 3);
  ASSERT_TRUE(Files::Write(file, "old"));
  ASSERT_TRUE(Files::Write(file, content));
  EXPECT_EQ(Files::Read(file), content);
  EXPECT_EQ(Files::List(folder, true), std::vector<std::string>{"new/folder/file.bin"});

  ASSERT_TRUE(Files::Copy(folder + "/new", folder + "/copy"));
  EXPECT_EQ(Files::Read(folder + "/copy/folder/file.bin"), content);
  EXPECT_EQ(Files::List(folder), (std::vector<std::string>{"copy", "new"}));
}

TEST_F(FilesTest, FailuresNameTheFileAndLeaveNothingBehind) {
  ExpectError(folder + "/none");
  EXPECT_FALSE(Files::Read(folder + "/none"));
  ExpectError(folder);
  EXPECT_FALSE(Files::Read(folder));
  Files::MakeFolder(folder + "/taken");
  ExpectError(folder + "/taken");
  EXPECT_FALSE(Files::Write(folder + "/taken", "x"));
  // A failed write must not leave a half-written file beside the folder that stood in its way.
  EXPECT_EQ(Files::List(folder), std::vector<std::string>{"taken"});
  EXPECT_EQ(OpenExpectedErrors(), 0);
}

TEST_F(FilesTest, FoldersFollowTheDesktopUnlessOneIsGiven) {
  setenv("XDG_DATA_HOME", (folder + "/share").c_str(), 1);
  // A relative path does not count here, so Config() falls back to .config under HOME.
  setenv("XDG_CONFIG_HOME", "relative", 1);
  setenv("HOME", folder.c_str(), 1);
  EXPECT_EQ(Files::Data(), folder + "/share/zestoria");
  EXPECT_EQ(Files::Config(), folder + "/.config/zestoria");
  EXPECT_TRUE(Files::Exists(Files::Data()));
  Files::UseFolder(folder + "/given/");
  EXPECT_EQ(Files::Data(), folder + "/given");
  EXPECT_EQ(Files::Config(), folder + "/given/config");
}
