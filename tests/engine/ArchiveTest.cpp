/*
 * Packs folders into zip archives, unpacks them and checks what is left on disk, above all after
 * an archive that cannot be used. Each test has a folder of its own for the archive and the
 * target, removed at the end. Archives come from PackFolder or, with odd entries, from
 * MakeArchive; Unpack polls an Unpacking until it is done. Errors that go to the log are announced
 * with ExpectError before the unpacking starts.
 */
#include "engine/storage/Archive.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zip.h>

#include <chrono>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

class ArchiveTest : public testing::Test {
 protected:
  // The process id keeps test processes that run side by side apart. The paths below are built
  // from this member, so it has to be declared before them.
  std::string folder = Cat(testing::TempDir(), "archive", int(getpid()));
  std::string archive = folder + "/test.zip", target = folder + "/target";

  ArchiveTest() { Files::MakeFolder(target); }
  ~ArchiveTest() override { Files::Remove(folder); }

  // Returns the error, empty when it went well.
  std::string Unpack(long long limit = Unpacking::usualLimit) {
    Unpacking unpacking(archive, target, {"Database", "res5"}, limit);
    while (!unpacking.Done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return unpacking.Error();
  }

  struct Entry {
    std::string name, content;
    bool isLink = false;
  };
  void MakeArchive(const std::vector<Entry>& entries) {
    Files::Remove(archive);
    zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE, nullptr);
    for (const Entry& entry : entries) {
      // libzip does not copy the buffer and reads it in zip_close, so the entries have to live
      // until then.
      zip_source_t* source = zip_source_buffer(zip, entry.content.data(), entry.content.size(), 0);
      zip_int64_t index = zip_file_add(zip, entry.name.c_str(), source, 0);
      ASSERT_GE(index, 0);
      // The upper 16 bits hold the Unix mode; the content of a link is the path it points to.
      if (entry.isLink)
        zip_file_set_external_attributes(zip, zip_uint64_t(index), 0, ZIP_OPSYS_UNIX,
                                         (S_IFLNK | 0777u) << 16);
    }
    ASSERT_EQ(zip_close(zip), 0);
  }
};

TEST_F(ArchiveTest, WhatWasPackedReplacesItsNamesakesWholeAndNothingElse) {
  Files::Write(folder + "/source/Database/Levels.json", std::string(500'000, 'x'));
  Files::Write(folder + "/source/res5/Words", "new");
  ASSERT_TRUE(PackFolder(folder + "/source", archive));
  Files::Write(target + "/Database/Old.json", "old");
  Files::Write(target + "/res5/Words", "old");
  Files::Write(target + "/preferences", "mine");
  EXPECT_EQ(Unpack(), "");
  EXPECT_EQ(Files::List(target, true),
            (std::vector<std::string>{"Database/Levels.json", "preferences", "res5/Words"}));
  EXPECT_EQ(Files::Read(target + "/res5/Words"), "new");
  EXPECT_EQ(Files::Read(target + "/preferences"), "mine");
  EXPECT_EQ(Files::Size(target + "/Database/Levels.json"), 500'000);
  EXPECT_EQ(Files::List(target).size(), 3u);

  std::string first = *Files::Read(archive);
  ASSERT_TRUE(PackFolder(folder + "/source", archive));
  EXPECT_EQ(Files::Read(archive), first);
}

TEST_F(ArchiveTest, ArchivesThatReachOutOfTheirFolderOrGrowTooLargeChangeNothing) {
  // The good entry comes first, so an unpacker that writes straight into the target would leave it
  // there. The last case is 2,000,000 zeros, small when packed but over the limit of 1,000,000.
  const std::vector<Entry> cases[] = {
      {{"good", "x"}, {"../escaped", "x"}},
      {{"good", "x"}, {"a/../../escaped", "x"}},
      {{"good", "x"}, {folder + "/escaped", "x"}},
      {{"good", "x"}, {"link", folder, true}, {"link/escaped", "x"}},
      {{"good", "x"}, {"large", std::string(2'000'000, '\0')}},
  };
  for (const auto& entries : cases) {
    MakeArchive(entries);
    ExpectError("cannot unpack " + archive);
    EXPECT_NE(Unpack(1'000'000), "");
    EXPECT_TRUE(Files::List(target).empty());
    EXPECT_FALSE(Files::Exists(folder + "/escaped"));
  }
  EXPECT_EQ(OpenExpectedErrors(), 0);
}

TEST_F(ArchiveTest, ADamagedArchiveLeavesTheOldFilesInPlace) {
  std::string noise(200'000, '\0');
  for (size_t i = 0; i < noise.size(); ++i) noise[i] = char(i * i * 31 >> 5);
  MakeArchive({{"first", "new"}, {"noise", noise}});
  Files::Write(target + "/first", "old");
  std::string whole = *Files::Read(archive), damaged = whole;
  damaged[damaged.size() / 2] ^= 0x55;
  // Flipped bits, a lost second half, which takes the zip's directory at the end with it, and no
  // zip at all. Had the first entry been put in place before the failure, it would read "new".
  for (const std::string& content : {damaged, whole.substr(0, whole.size() / 2), std::string("no archive")}) {
    Files::Write(archive, content);
    ExpectError("cannot unpack " + archive);
    EXPECT_NE(Unpack(), "");
    EXPECT_EQ(Files::Read(target + "/first"), "old");
    EXPECT_EQ(Files::List(target).size(), 1u);
  }
  EXPECT_EQ(OpenExpectedErrors(), 0);
}

TEST_F(ArchiveTest, DroppedBeforeItsEndItLeavesNothingBehind) {
  MakeArchive({{"large", std::string(100'000'000, '\0')}});
  {
    // The block ends without waiting for Done, so the destructor has to end the work before it
    // returns: both checks follow at once.
    Unpacking unpacking(archive, target, {"Database"});
    EXPECT_TRUE(Unpacking::IsAnyRunning());
  }
  EXPECT_FALSE(Unpacking::IsAnyRunning());
  EXPECT_TRUE(Files::List(target).empty());
}
