#pragma once
#include "collision/ZoneBehaviour.h"
#include "ui/UILabel.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// A page that explains something, and waits until the player has read it.
class UITutorialPrompt : public UIScreen {
 public:
  static UITutorialPrompt* Instance();

  /// A term, or a text as it is.
  void Show(const std::string& message, bool useAsTerm, const Callback<void()>& onHide = {});
  void Hide();

  void Describe(Fields& fields) override;

 protected:
  void OnStep() override;

 private:
  Ref<UILabel> textLabel;
  Ref<engine::Element> page;  // grows with its text
  Callback<void()> onMessageHidden;
  bool isHiding = false;
};

}  // namespace VexaUI

/// A zone that explains its place when she first comes into it, once and for ever.
class TutorialPrompt : public ZoneBehaviour {
 public:
  enum class Tutorials { Hub_TrophyRoom, Hub_PearlPile, ChallengeRoom };

  void Describe(Fields& fields) override { MEMBERS(fields, tutorial); }
  void ShowTutorial();

 protected:
  void OnEntered(Side) override { ShowTutorial(); }
  Arming ArmedFor() const override { return Arming::EachVisit; }

 private:
  void OnPromptClosed();
  bool& HasSeen() const;

  Tutorials tutorial{};
};
