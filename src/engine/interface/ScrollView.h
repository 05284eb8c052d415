#pragma once
#include "engine/interface/Element.h"
#include "engine/interface/PointerListener.h"

namespace engine {

/// A view of content that is higher than the element beside it, and scrolled by a finger. Flung, it runs on; pulled
/// beyond its ends, it springs back.
class ScrollView : public Component, public PointerListener {
 public:
  Ref<Element> content;      // held at its upper edge
  Event<Vector2> onChanged;  // the new position in y

  void Describe(Fields& fields) override;

  float Position() const;  // 1 at the top, 0 at the bottom
  void SetPosition(float position);
  float Range() const;          // units that lie outside of the view
  float Offset() const;         // units from the top
  void SetOffset(float units);  // and stays there
  /// Whether a finger moves it, or has flung it.
  bool IsMoving() const { return isDragged || speed != 0; }

  // Others may call these to hand over a drag that is under way
  bool OnCatch(const PointerEvent& event) override;
  bool OnBeginDrag(const PointerEvent& event) override;
  bool OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void OnStep() override;
  void OnLateStep() override;
  void OnDisabled() override { isDragged = false, speed = 0; }

 private:
  void MoveTo(float units);

  bool isDragged = false;
  float pulled = 0;           // units from the top, as the finger says
  float speed = 0;            // units a second
  float lastPulled = 0;       // a frame ago
  std::optional<float> told;  // the position that others know
};

}  // namespace engine
