/*
 * Plays clips through one source and checks how long it counts as playing. With no device open, a
 * clip lasts for its length in game time, which Stage::Frame moves. Some tests open SDL's dummy
 * driver instead and sleep between frames, as the sound then goes on in real time. The fixture
 * makes two clips that have a length but no sound in them.
 */
#include "engine/sound/AudioSource.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <cstring>
#include <thread>

#include "engine/base/Log.h"
#include "engine/objects/Stage.h"
#include "engine/sound/Voices.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

namespace {

void Pass(double seconds) {
  for (; seconds > 0.001; seconds -= 0.05) Stage::Frame(0.05);
}

class SoundTest : public testing::Test {
 protected:
  AudioSource& source = Object::Create("Speaker").Add<AudioSource>();

  void SetUp() override {
    Files::UseFolder(testing::TempDir() + "sound");
    AddClip("short", 1);
    AddClip("long", 3);
  }

  // The first and the last page of an Ogg Vorbis file: all that its length needs.
  static void AddClip(const std::string& name, int64_t seconds) {
    // The places follow the Ogg and Vorbis headers: the sample rate lies 12 bytes into the packet
    // that starts at 28, and the position of the last page 6 bytes after its "OggS". Length is
    // position by rate, so 132300 / 44100 gives 3 seconds.
    const uint32_t rate = 44100;
    const int64_t samples = seconds * rate;
    std::string file(80, '\0');
    std::memcpy(&file[0], "OggS", 4);
    std::memcpy(&file[28], "\x01vorbis", 7);
    std::memcpy(&file[40], &rate, sizeof rate);
    std::memcpy(&file[60], "OggS", 4);
    std::memcpy(&file[66], &samples, sizeof samples);
    ASSERT_TRUE(Files::Write(Files::Data() + "/" + name, file));
    Sound::AddClip(name, Files::Data() + "/" + name);
  }
};

TEST_F(SoundTest, WithoutADeviceAClipPlaysForItsLengthInGameTime) {
  source.clip = "Sounds/short";
  source.Play();
  Clock::SetScale(0.5f);
  // At half speed the clip of one second lasts two: it still plays at 1.8 and is over at 2.1.
  Pass(1.8);
  EXPECT_TRUE(source.IsPlaying());
  Pass(0.3);
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_TRUE(Sound::Heard("short"));
  Pass(3);
  EXPECT_FALSE(Sound::Heard("short"));
}

TEST_F(SoundTest, APauseHoldsWhatIsLeftOfTheClip) {
  source.clip = "short";
  source.Play();
  Pass(0.6);
  source.Pause();
  Pass(5);
  EXPECT_FALSE(source.IsPlaying());
  source.Resume();
  // 0.4 seconds were left at the pause, so it plays after 0.3 of them and has ended after 0.5.
  Pass(0.3);
  EXPECT_TRUE(source.IsPlaying());
  Pass(0.2);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, ALoopEndsWithItsRoundOnceItIsSwitchedOff) {
  source.clip = "short";
  source.loop = true;
  source.Play();
  Pass(4.5);
  EXPECT_TRUE(source.IsPlaying());
  // Switched off in the middle of the fifth round, which still plays to its end at 5 seconds.
  source.loop = false;
  EXPECT_TRUE(source.IsPlaying());
  Pass(0.6);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, ClipsPlayedOnceOverlapUntilTheSourceStopsOrItsObjectHides) {
  source.PlayOneShot("long");
  source.PlayOneShot("short");
  Pass(2);
  // The short clip is over by now, and the long one has a second left.
  EXPECT_TRUE(source.IsPlaying());
  source.Stop();
  EXPECT_FALSE(source.IsPlaying());
  source.PlayOneShot("long");
  source.object().SetActive(false);
  // Asked for while the object is hidden, so it is dropped and not kept until the object shows
  // again.
  source.PlayOneShot("long");
  source.object().SetActive(true);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, AMissingOrRemovedClipIsSilence) {
  source.PlayOneShot("Sounds/nobody made this");
  EXPECT_FALSE(source.IsPlaying());
  Sound::RemoveClip("short");
  EXPECT_EQ(Sound::Seconds("short"), 0);
}

TEST_F(SoundTest, ADeviceThatTakesEverythingPlaysAndLosesClipsAtAnyMoment) {
  // SDL reads this when its audio starts, so it has to be set before Open.
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  ASSERT_TRUE(Sound::Open());
  source.clip = "snd_BtnNormal";
  ASSERT_GT(Sound::Seconds(source.clip), 0);
  source.loop = true;
  source.Play();
  source.PlayOneShot("Win-Game");
  source.PlayOneShot("short");  // can't be decoded
  for (int i = 0; i < 40; ++i) {
    Stage::Frame(0.01);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  EXPECT_TRUE(source.IsPlaying());
  // The clip goes while it is looping on the device. The source must bear this, and the closing
  // below, and still count as playing.
  Sound::RemoveClip("snd_BtnNormal");
  source.Pause();
  source.Resume();
  source.Play();
  Sound::Close();
  Pass(0.2);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundTest, WhatIsStoppedWhileItPausesGivesItsPlaceBack) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  ASSERT_TRUE(Sound::Open());
  source.clip = "Win-Game";
  source.loop = true;
  // If a voice that was paused and then stopped kept its place, 40 rounds would use them all up
  // and the last Play would get none.
  for (int i = 0; i < 40; ++i) {  // more than can be heard at once
    source.Play();
    Stage::Frame(0.01);
    source.Pause();
    std::this_thread::sleep_for(std::chrono::milliseconds(15));
    source.Stop();
  }
  // Time for the audio thread to let go of the stopped voices.
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  const Decoded tick{.samples = std::vector<int16_t>(100)};
  EXPECT_NE(Voices::Play(std::make_shared<Decoded>(tick), false, 1), 0u);
  Sound::Close();
}

TEST_F(SoundTest, NoDeviceIsNoError) {
  setenv("SDL_AUDIODRIVER", "none of these", 1);
  EXPECT_FALSE(Sound::Open());
  source.PlayOneShot("short");
  // With the device refused, the clip still runs by game time.
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_EQ(ErrorCount(), 0);
}

}  // namespace
