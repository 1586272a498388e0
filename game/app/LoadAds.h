#pragma once
// Covers that wait for somebody else. They go by themselves, so that an answer that never comes blocks
// nothing.
#include "engine/objects/Object.h"

// Over the whole screen; see GameSetting::InitLoadAds.
class LoadAds : public Component {
 public:
  Ref<Object> wheel;  // turns
  FIELDS(LoadAds, wheel)

  void OnFrame() override;
  virtual void SefDestroyLoad(float timewait) { Run(Leave(timewait)); }  // real seconds; the shortest counts

 private:
  Sequence Leave(float seconds);
};

// Over a list of the social screens: "Prefab/LoadSocial". Once hidden it stays until its owner destroys it.
class LoadSocial : public LoadAds {
 public:
  void SefDestroyLoad(float timewait) override;
  void OnDisabled() override { StopSequences(); }
};
