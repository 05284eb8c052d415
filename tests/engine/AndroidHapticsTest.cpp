#include "engine/device/AndroidHaptics.h"

#include <gmock/gmock.h>

#include "engine/java/JavaObject.h"
#include "kit/Haptics.h"

using namespace engine;

namespace {

std::vector<std::string> felt;  // as the phone's vibrator is called

template <class T>
std::string Shown(const std::vector<T>& numbers) {
  std::string text;
  for (T number : numbers) text += std::to_string(number) + " ";
  return text;
}

struct Phone {
  const char* name;
  int level;
  bool hasAmplitudeControl;
  std::string pulse, wave;

  void Start() const {
    JavaProxy vibrator("android.os.Vibrator"), activity("android.app.Activity"), effects("android.os.VibrationEffect");
    vibrator.On("vibrate", [](const JavaValues& given) {
      if (auto* effect = std::get_if<JavaObject>(&given[0])) return felt.push_back(effect->ToText());
      auto* wave = std::get_if<std::vector<int64_t>>(&given[0]);
      felt.push_back("plain " + (wave ? Shown(*wave) : std::to_string(std::get<int64_t>(given[0]))));
    });
    if (level > 25) vibrator.On("hasAmplitudeControl", [has = hasAmplitudeControl](const JavaValues&) { return has; });
    activity.On("getSystemService", [=](const JavaValues& given) {
      return std::get<std::string>(given[0]) == "vibrator" ? JavaObject(vibrator) : JavaObject();
    });
    effects.On("createOneShot", [](const JavaValues& given) {
      return JavaProxy("effect " + std::to_string(std::get<int64_t>(given[0])) + " at " +
                       std::to_string(std::get<int32_t>(given[1])));
    });
    effects.On("createWaveform", [](const JavaValues& given) {
      auto* amplitudes = std::get_if<std::vector<int32_t>>(&given[1]);
      return JavaProxy("effect " + Shown(std::get<std::vector<int64_t>>(given[0])) +
                       (amplitudes ? "at " + Shown(*amplitudes) : ""));
    });
    RegisterJavaClass("engine.Player", [=] { return JavaProxy("engine.Player").Has("currentActivity", activity); });
    RegisterJavaClass("android.os.Build$VERSION", [=, *this] { return JavaProxy("VERSION").Has("SDK_INT", level); });
    RegisterJavaClass("android.os.VibrationEffect", [=] { return effects; });
    AndroidHaptics::Initialize();
  }
};

}  // namespace

TEST(AndroidHaptics, PlayAsWellAsThePhoneCan) {
  const Phone phones[] = {
      {"new", 26, true, "effect 35 at 50", "effect 0 44 91 44 at 1 110 1 125 "},
      {"without amplitudes", 33, false, "effect 35 at 255", "effect 0 44 91 44 "},
      {"old", 25, true, "plain 35", "plain 0 44 91 44 "},
  };
  auto desktop = RegisterJavaClass("engine.Player", nullptr);
  for (const Phone& phone : phones) {
    SCOPED_TRACE(phone.name);
    felt.clear();
    phone.Start();
    Haptics::Vibrate(HapticsPattern::LightImpact);
    Haptics::Vibrate(HapticsPattern::SuccessNotification);
    EXPECT_THAT(felt, testing::ElementsAre(phone.pulse, phone.wave));
  }
  RegisterJavaClass("engine.Player", desktop);
  AndroidHaptics::Initialize();
  felt.clear();
  Haptics::Vibrate(HapticsPattern::LightImpact);
  EXPECT_TRUE(felt.empty()) << "a desktop has no vibrator";
}
