#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/localisation/Localized.h"
#include "engine/text/Text.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "ui/results/UIMedal.h"
#include "ui/stats/MoonCounter.h"
#include "ui/stats/ProgressIcon.h"
#include "ui/stats/StatMedal.h"

using IconNames = ProgressIcons::IconNames;

/// A show of all small signs of progress in turn: `./play stats`.
class StatShow : public Component {
 protected:
  void OnCreate() override { GameTime::Start(); }
  void OnFirstRun() override { StartRoutine(Show()); }
  void OnStep() override { GameTime::Update(); }

 private:
  template <class T>
  static T& Get(const char* name) {
    return engine::Scenes::Find(name)->Require<T>();
  }

  Routine Show() {
    auto& icons = Get<ProgressIcons>("progressIcons");
    auto& medal = Get<StatMedal>("statMedal");
    Ref<StatLabel> label = engine::Scenes::All<StatLabel>(Inactive::Include).front();
    MoonCounter& moons = *MoonCounter::Instance();
    auto& charge = Get<VexaUI::UIMedalCharge>("charge");
    moons.Appear(false, 0.5f);
    for (int round = 0;; ++round) {
      icons.ShowIcon(static_cast<IconNames>(round % 3), true, 83 + round);
      medal.DisplayMedal(round % 3);
      label->Show("+" + std::to_string(round), 0.5f);
      moons.Increment();
      charge.SetMedalColor(round % 4);
      charge.Fill(0.1f);
      round % 2 == 0 ? charge.FillTo(0.9f, 1.5f) : charge.FillToAndBack(0.9f, 1.5f);
      co_yield engine::RealSeconds(2);
      icons.DropValueToZero(static_cast<IconNames>(round % 3), true, 0.8f);
      moons.FlashCantUnlock();
      co_yield engine::RealSeconds(1.5f);
    }
  }
};

/// A label that shows any text of the game. The arrow keys leaf through them, ten at a time with Control; C copies the
/// text.
class TermTester : public Component {
 protected:
  void OnFirstRun() override { ShowTerm(0); }
  void OnStep() override {
    using engine::Key, engine::Input::KeyWentDown, engine::Input::KeyHeld;
    int step = KeyHeld(Key::Control) || KeyHeld(Key::Command) ? 10 : 1;
    if (KeyWentDown(Key::Up)) ShowTerm(current + step);
    if (KeyWentDown(Key::Down)) ShowTerm(current - step);
    if (KeyWentDown(Key::C)) engine::Device::CopyText(object().Require<engine::Text>().Get());
  }

 private:
  void ShowTerm(int index) {
    int count = static_cast<int>(terms.size());
    current = index < 0 ? count - 1 : index >= count ? 0 : index;
    Logging::Log("Set term " + std::to_string(current + 1) + "/" + std::to_string(count) + ": " +
                 terms[static_cast<size_t>(current)]);
    object().Require<engine::Localized>().SetTerm(terms[static_cast<size_t>(current)]);
  }

  std::vector<std::string> terms = engine::Localisation::Terms();
  int current = 0;
};

static const bool isKnown = (Register<StatShow>(), Register<TermTester>(), true);
