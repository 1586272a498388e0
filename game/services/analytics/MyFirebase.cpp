/*
 * Starts the analytics service, sends events and user properties through it, and puts remote
 * values into the game's settings. Results of the start and the fetch are not acted on where they
 * arrive: they set flags on two helper components, whose OnFrame picks them up once and calls back
 * here. After a start comes the fetch, then OnFetchDataComplete with the prediction, or its
 * fallbacks if it cannot be read. A failed start takes the same last step without a fetch.
 */
#include "game/services/analytics/MyFirebase.h"

#include <charconv>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Reports.h"
#include "game/core/GameSetting.h"

COMPONENT(MyFirebase, Component);
COMPONENT(MyFirebaseInitTrigger, Component);
COMPONENT(FirebaseRemoteConfigTrigger, Component);

namespace {
// What the prediction sets, and what holds when it cannot be read.
const struct {
  const char* name;
  // Bound to the game's own setting, so a write here takes effect there at once.
  int& value;
  int fallback;
} predicted[] = {{"Rate_Num", GameSetting::Rate_Num, 5},
                 {"Ads_Num", GameSetting::Ads_Num, 3},
                 {"Ads_On", GameSetting::Ads_On, 1},
                 {"SP_Num", GameSetting::SP_Num, 4},
                 {"SP_On", GameSetting::SP_On, 1}};

// Case does not matter, and what is not one of the four words, an empty value included, is off.
bool IsRemoteOn(std::string_view key) {
  const std::string value = Lower(MyFirebase::GetRemoteConfigValue(key));
  return value == "true" || value == "1" || value == "yes" || value == "on";
}
}  // namespace

// ---- Start ----

MyFirebase& MyFirebase::getInstance() {
  return instance ? *instance : Object::Create("MyFirebase").Add<MyFirebase>();
}

void MyFirebase::OnCreated() {
  // A second one takes its whole object away, and the first stays the one in use.
  if (instance) return object().Destroy();
  instance = this;
  if (!object().Parent()) object().Survive();
}

void MyFirebase::InitializeFirebase() {
  Log("init firebase 1");
  if (firebaseInitialized) return Log("init firebase 2");
  if (firebaseIniting) return Log("init firebase 3");
  if (!triggerFetchedData) triggerFetchedData = object().Add<FirebaseRemoteConfigTrigger>();
  if (!triggerInitFirebase) triggerInitFirebase = object().Add<MyFirebaseInitTrigger>();
  triggerFetchedData->isFetchedData = false;

  firebaseIniting = true;
  Log("CheckAndFixDependenciesAsync1 " + dependencyStatus);
  firebaseInitialized = Analytics::Start();
  firebaseIniting = false;
  dependencyStatus = firebaseInitialized ? "Available" : "Unavailable";
  Log("CheckAndFixDependenciesAsync2 " + dependencyStatus);
  // On success the next frame sends the session count; on failure the fetched flag is raised
  // instead, so the settings still get their values.
  triggerInitFirebase->isMyFirebaseInitFinish = firebaseInitialized;
  triggerFetchedData->isFetchedData = !firebaseInitialized;  // with what the service holds
  if (!firebaseInitialized) return;
  Log("CheckAndFixDependenciesAsync3 ");
  FetchDataAsync();
}

// More than a question: while the service is not ready, each call also sets up a new try one
// second later. Tries that come after a success return at once.
bool MyFirebase::IsFirebaseReady() {
  if (!firebaseInitialized) Run(DelayInitFirebase());
  return firebaseInitialized;
}

Sequence MyFirebase::DelayInitFirebase() {
  co_await Seconds(1);
  InitializeFirebase();
}

void MyFirebaseInitTrigger::OnFrame() {
  if (std::exchange(isMyFirebaseInitFinish, false)) MyFirebase::getInstance().OnMyFirebaseInitFinished();
}

void MyFirebase::OnMyFirebaseInitFinished() {
  if (!firebaseInitialized) return;
  triggerInitFirebase->Remove();
  SendSessionCountProp();
}

void MyFirebase::SendSessionCountProp() {
  // The first session sends 1 and stores 2 for the next.
  const int session = Preferences::Int("SESSION_COUNT", 1);
  Preferences::SetInt("SESSION_COUNT", session + 1);
  SetUserProperty("SESSION_COUNT", Cat(session));
}

// ---- Analytics ----

MyFirebase::Parameter::Parameter(std::string_view name, Json value) : member(name, std::move(value)) {
  if (member.second.GetKind() == Json::Kind::Bool) member.second = member.second.Bool() ? "True" : "False";
}

// Seven significant digits at most, without trailing zeros: 0.1 stays 0.1. Where the decimal mark
// is a comma, 2.5 becomes 2,5.
std::string MyFirebase::Written(float number) {
  char digits[32];
  std::string text(digits,
                   std::to_chars(digits, std::end(digits), number, std::chars_format::general, 7).ptr);
  ReplaceAll(text, ".", Device::DecimalMark());
  return text;
}

void MyFirebase::TrackEvent(std::string_view eventName, const Parameters& paramList) {
  // What is tracked before the service is ready is dropped, not kept for later.
  if (!IsFirebaseReady()) return;
  Json parameters;
  for (const Parameter& parameter : paramList) {
    const auto& [name, value] = parameter.member;
    // One missing value drops the whole event.
    if (value.IsNull()) return LogError(Cat("the event ", eventName, " has no value for ", name));
    parameters.Set(name, value);
  }
  Analytics::Event(eventName, std::move(parameters));
}

void MyFirebase::TrackEvent(std::string_view eventName, std::string_view paramsName,
                            std::string_view paramsValue) {
  TrackEvent(eventName, {{paramsName, paramsValue}});
}

void MyFirebase::SetUserProperty(std::string_view pName, std::string_view property) {
  if (IsFirebaseReady()) Analytics::SetUser(pName, property);
}

// ---- Remote configuration ----

std::string MyFirebase::GetRemoteConfigValue(std::string_view key) { return Analytics::Remote(key); }

void MyFirebase::SetDefaultRemoteConfig() {
  Analytics::remoteDefaults = {
      {"USER_PREDICT",
       R"({"type_user":0,"Rate_Num":5,"Ads_Num":3,"Rate_On":1,"Ads_On":1,"SP_Num":4,"SP_On":1})"},
      {"SESSION_COUNT", "1"},
      {"SERVER_API_BASE_URL", GameSetting::SERVER_API_BASE_URL()},
      {"DB_VERSION", GameSetting::strVersionDB}};
}

void MyFirebase::FetchDataAsync() {
  Log("vao day");
  Analytics::FetchRemote([self = Ref<MyFirebase>(this)](bool good) {
    if (self) self->FetchComplete(good);
  });
}

void MyFirebase::FetchComplete(bool good) {
  Log(good ? "Fetch completed successfully!" : "Fetch encountered an error.");
  // It may have been removed after an earlier result.
  if (!triggerFetchedData) return;
  (good ? triggerFetchedData->isFetchedData : triggerFetchedData->isFetchedDataError) = true;
}

void FirebaseRemoteConfigTrigger::OnFrame() {
  if (std::exchange(isFetchedData, false)) MyFirebase::getInstance().OnFetchDataComplete();
  else if (isFetchedDataError) StartDownloadTimeout();
}

void FirebaseRemoteConfigTrigger::StartDownloadTimeout() {
  isFetchedDataError = false;
  MyFirebase::getInstance().OnFetchDataCompleteWithErrorStatus();
}

void MyFirebase::OnFetchDataCompleteWithErrorStatus() {
  triggerFetchedData->Remove();
  // Only the type is set; the numbers keep what they had.
  GameSetting::TypeOfPredict = PredictionRemote::DEFAULT;
}

void MyFirebase::OnFetchDataComplete() {
  triggerFetchedData->Remove();
  Preferences::Transaction together;
  // Without a start these keep their earlier values.
  if (firebaseInitialized) {
    GameSetting::DB_URL = GetRemoteConfigValue("DB_URL");
    GameSetting::AB_Test = GetRemoteConfigValue("AB_Test");
    Preferences::SetText("AB_Test", GameSetting::AB_Test);
    GameSetting::Predic_User_FREE = IsRemoteOn("Predic_FREE");
    GameSetting::Predic_User_Mid = IsRemoteOn("Predic_MID");
    GameSetting::Predic_User_IAP = IsRemoteOn("Predic_IAP");
  }
  if (!ApplyPrediction(Json::Parse(GetRemoteConfigValue("User_Prediction")))) {
    // Also undoes the type when ApplyPrediction got that far but then missed a number.
    GameSetting::TypeOfPredict = PredictionRemote::DEFAULT;
    for (const auto& number : predicted) number.value = number.fallback;
  }
  Preferences::SetInt("USER_PREDICTION_TYPE", int(GameSetting::TypeOfPredict));
}

bool MyFirebase::ApplyPrediction(const Json& prediction) {
  int type = 0;
  // An unreadable type leaves everything as it was; a readable one other than 1 or 2 counts as 0.
  if (!ReadNumber(prediction["type_user"].AsText(), type)) return false;
  if (type != 1 && type != 2) type = 0;
  Preferences::SetInt("TypeUser", type);
  GameSetting::TypeOfPredict = PredictionRemote(type);
  SetUserProperty("User_Prediction", NameOf(GameSetting::TypeOfPredict));
  return ApplyNumbers(prediction);
}

// All of them or none.
bool MyFirebase::ApplyNumbers(const Json& prediction) {
  // The first pass reads into a spare variable to see that all five can be read, and only the
  // second writes settings. If SP_On is missing, the four before it stay unchanged too.
  int read = 0;
  for (const auto& number : predicted)
    if (!ReadNumber(prediction[number.name].AsText(), read)) return false;
  for (const auto& number : predicted) ReadNumber(prediction[number.name].AsText(), number.value);
  return true;
}

// Leaves the type alone, and when a number cannot be read the settings stay as they are.
void MyFirebase::ReapplyPrediction() { ApplyNumbers(Json::Parse(GetRemoteConfigValue("User_Prediction"))); }
