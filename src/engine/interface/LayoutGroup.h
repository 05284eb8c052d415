#pragma once
#include "engine/interface/Element.h"

namespace engine {

/// A row or a column of the elements right below it. Those that stretch in its direction share what
/// the others leave; those that stretch across it fill it. Each may stand aside by its own `anchoredPosition`.
class LayoutGroup : public Component {
 public:
  bool isVertical = false;
  bool isReversed = false;
  Insets padding;
  float spacing = 0;
  Anchor childAlign = Anchor::UpperLeft;

  void Describe(Fields& fields) override;

  void Arrange();   // now; each frame's layout does it too
  void SetCells();  // only tells its elements where they lie
  float ContentAlong(int axis) const;

 protected:
  void OnDisabled() override;

 private:
  std::vector<Element*> Elements() const;
};

}  // namespace engine
