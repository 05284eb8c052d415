#include "kit/PseudoRandomSelector.h"

#include "engine/maths/Functions.h"

namespace {

constexpr float minLikelihood = 0.0001f;

float Between(int start, int end, float first, float last, int iStep) {
  auto at = [](int step) { return static_cast<float>(step); };
  return Lerp(first, last, InverseLerp(at(start), at(end), at(iStep)));
}

}  // namespace

float RampUp::Evaluate(int iStep) const {
  return iStep < start ? 0 : Between(start, end, minLikelihood, amplitude, iStep);
}

float RampDownSelectOnce::Evaluate(int iStep) const { return Between(start, end, amplitude, 0, iStep); }

float RampDownUp::Evaluate(int iStep) const {
  return IsDownwards(iStep) ? Between(start, bottom, amplitudeDown, minLikelihood, iStep)
                            : Between(bottom, end, minLikelihood, amplitudeUp, iStep);
}
