#include "effects/SmallText.h"

#include "kit/GameTime.h"
#include "kit/Pooling.h"

void SmallText::Spawn(Vector3 position, int number, float extraShowTime) {
  Pooling* pooling = Pooling::Instance();
  auto* text = pooling ? pooling->Spawn<SmallText>(Pooling::Prefab::SmallText, position) : nullptr;
  if (!text) return;
  text->textMesh->text = std::to_string(number);
  text->startPosition = position;
  text->startTime = GameTime::time;
  text->extraShowTime = extraShowTime;
  text->OnStep();  // it is drawn in this frame already
}

void SmallText::OnStep() {
  constexpr float riseTime = 1.2f, rise = 0.4f;
  const Color pale(1, 0.5f, 0.5f);
  float passed = GameTime::time - startTime;
  if (passed > riseTime + extraShowTime) return DespawnOrDestroy();
  object().SetPosition(startPosition + Vector3(0, moveUp.At(passed / riseTime) * rise, 0));
  textMesh->color = GameTime::frameCount % 8 < 4 ? Color::white : pale;
}
