#include "engine/localisation/Localisation.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Text.h"
#include "services/AchievementsSystem.h"

namespace Localisation = engine::Localisation;

/// A show of all achievements, page by page: `./play achievements --language de`.
class AchievementShow : public Component {
 protected:
  void OnFirstRun() override { StartRoutine(Turn()); }

 private:
  static bool HasFineLetters() { return Localisation::Code() != "en" && Localisation::Code() != "de"; }

  Routine Turn() {
    const size_t rows = HasFineLetters() ? 7 : 12;
    const auto& all = Achievements::AchievementsSystem::All();
    for (size_t first = 0;; first = first + rows < all.size() ? first + rows : 0) {
      for (Object* child : std::vector(object().Children())) child->Destroy();
      for (size_t i = first; i < std::min(first + rows, all.size()); ++i)
        AddRow(all[i], 8.6f - 18.6f / static_cast<float>(rows) * static_cast<float>(i - first));
      co_yield engine::Seconds(2);
    }
  }

  void AddRow(const Achievements::Achievement& achievement, float y) {
    Localisation::Parameters numbers{{"PEARLS ICON", "<sprite=\"ui_text_icons\" name=\"pearls_s\">"}};
    const Achievements::AchievementTier& last = achievement.Tiers.back();
    for (const auto& [name, value] : last.Parameters)
      numbers[name] = name == "TIME" ? std::to_string(value / 60) + ":" + std::to_string(100 + value % 60).substr(1)
                                     : Localisation::Number(value);
    engine::Scenes::New("icon", {-3.9f, y, 0}, &object())
        ->Add<engine::Sprite>()
        .Show(achievement.UIIcon.collection, achievement.UIIcon.id);
    AddText(Localisation::Text(achievement.Name), y + (HasFineLetters() ? 0.9f : 0.55f), Color::white);
    AddText(Localisation::Text(last.Description, numbers), y, Color(0.7f, 0.82f, 0.87f));
  }

  void AddText(std::string words, float y, Color color) {
    auto& text = engine::Scenes::New("text", {-3.3f, y, 0}, &object())->Add<engine::Text>();
    text.align = engine::Anchor::UpperLeft;
    text.color = color;
    text.width = 150;
    text.maximumSize = HasFineLetters() ? 12 : 8;
    text.rightToLeft = Localisation::IsRightToLeft();
    text.Set(std::move(words));
  }
};

static const bool isKnown = (Register<AchievementShow>(), true);
