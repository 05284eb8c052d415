#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "kit/Platform.h"

/// A stone beside the slates that leads to the next one. It fades in and out, and sways towards where it leads.
class StorySlateSideArrow : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, looksRight); }

  void Appear() { isWanted = true; }
  void Disappear() { isWanted = false; }
  bool IsPressed() const { return object().Require<engine::Button>().IsPressed(); }

 protected:
  void OnStep() override;

 private:
  bool looksRight = true;
  bool isWanted = false;
  float alpha = 0;
};
