#pragma once
#include <memory>
#include <optional>

#include "kit/WeightedChoice.h"

/// How likely an element is after so many steps, and where a step leads.
class BaseRamp {
 public:
  virtual ~BaseRamp() = default;
  virtual float Evaluate(int iStep) const = 0;
  virtual int FindStepToOnSelect(int iStep) const = 0;
  virtual int FindStepToOnNoSelect(int iStep) const { return iStep + 1; }
  virtual int FindStepToOnReset(int iStep) const { return 0; }
};

/// A ramp that grows until the element is chosen, then starts again from 0.
class RampUp : public BaseRamp {
 public:
  RampUp(int startStepCount, int stepCount, float amplitude)
      : start(startStepCount), end(startStepCount + stepCount), amplitude(amplitude) {}
  float Evaluate(int iStep) const override;
  int FindStepToOnSelect(int iStep) const override { return 0; }

 private:
  int start, end;
  float amplitude;
};

/// A ramp that fades, and drops to 0 once the element is chosen.
class RampDownSelectOnce : public BaseRamp {
 public:
  RampDownSelectOnce(int startStepCount, int stepCount, float amplitude)
      : start(startStepCount), end(startStepCount + stepCount), amplitude(amplitude) {}
  float Evaluate(int iStep) const override;
  int FindStepToOnSelect(int iStep) const override { return end; }

 private:
  int start, end;
  float amplitude;
};

/// A ramp that fades each time the element is chosen, and then behaves like `RampUp`.
class RampDownUp : public BaseRamp {
 public:
  RampDownUp(int startStepCountDown, int stepCountDown, float amplitudeDown, int stepCountUp, float amplitudeUp)
      : start(startStepCountDown),
        bottom(start + stepCountDown),
        end(bottom + stepCountUp),
        amplitudeDown(amplitudeDown),
        amplitudeUp(amplitudeUp) {}
  float Evaluate(int iStep) const override;
  int FindStepToOnSelect(int iStep) const override { return IsDownwards(iStep) ? iStep + 1 : bottom; }
  int FindStepToOnNoSelect(int iStep) const override { return IsDownwards(iStep) ? iStep : iStep + 1; }
  int FindStepToOnReset(int iStep) const override { return IsDownwards(iStep) ? iStep : bottom; }

 private:
  bool IsDownwards(int iStep) const { return iStep < bottom; }
  int start, bottom, end;
  float amplitudeDown, amplitudeUp;
};

/// Chooses one element after another at random, but with memory: how likely each one is follows its ramp.
///
///   PseudoRandomSelector<Weather> weather({{Weather::Sun, RampUp(0, 4, 1)}, {Weather::Rain, RampUp(2, 8, 1)}});
///   auto next = weather.SelectNext(random);
///   weather.Update(couldUseIt);  // the ramps step only now, and only if this is true
///
/// Whatever is done to an element applies to all elements equal to it.
template <class T>
class PseudoRandomSelector {
 public:
  class Selectable {
   public:
    template <class Ramp>
    Selectable(T element, const Ramp& ramp) : Element(std::move(element)), ramp(std::make_shared<Ramp>(ramp)) {}

    float Priority() const {
      float scale = 1;
      for (const PriorityScaler& scaler : activePriorityScalers) scale *= scaler.scale;
      return IsEnabled ? ramp->Evaluate(iStep) * scale : 0;
    }

    T Element;
    bool IsEnabled = true;

   private:
    friend PseudoRandomSelector;

    struct PriorityScaler {
      float scale;
      int iLastStep;  // -1: until it is chosen
    };

    void Reset() {
      iStep = ramp->FindStepToOnReset(iStep);
      IsEnabled = true;
      activePriorityScalers.clear();
      queuedPriorityScalers.clear();
    }

    void Step(bool isSelected) {
      if (isSelected) activePriorityScalers.clear();
      iStep = isSelected || isSimulateSelected ? ramp->FindStepToOnSelect(iStep) : ramp->FindStepToOnNoSelect(iStep);
      std::erase_if(activePriorityScalers,
                    [&](const PriorityScaler& scaler) { return scaler.iLastStep >= 0 && scaler.iLastStep < iStep; });
      activePriorityScalers.insert(activePriorityScalers.end(), queuedPriorityScalers.begin(),
                                   queuedPriorityScalers.end());
      queuedPriorityScalers.clear();
    }

    std::shared_ptr<const BaseRamp> ramp;
    int iStep = 0;
    bool isSimulateSelected = false;
    std::vector<PriorityScaler> activePriorityScalers, queuedPriorityScalers;
  };

  explicit PseudoRandomSelector(std::vector<Selectable> selectables) : selectables(std::move(selectables)) { Reset(); }

  int SelectableCount() const { return static_cast<int>(selectables.size()); }

  bool ContainsElement(const T& element) const {
    return std::any_of(selectables.begin(), selectables.end(),
                       [&](const Selectable& selectable) { return selectable.Element == element; });
  }

  void Reset() {
    for (Selectable& selectable : selectables) selectable.Reset();
    ForgetSelection();
  }

  /// None only when there is nothing to choose from. When all are disabled, all are equally likely.
  std::optional<T> SelectNext(SeededRandom& random) {
    int index = MiscMethods::SelectRandomizedIndex(selectables, random, true);
    if (index < 0) return {};
    iSelectableLastSelected = index;
    return selectables[static_cast<size_t>(index)].Element;
  }

  /// Ends a choice. If it counts, all ramps step and queued scalers begin; otherwise it is forgotten.
  void Update(bool advanceInternalState) {
    bool isAnySelected = iSelectableLastSelected >= 0;
    for (const Selectable& selectable : selectables) isAnySelected |= selectable.isSimulateSelected;
    for (int i = 0; i < SelectableCount(); ++i) {
      Selectable& selectable = selectables[static_cast<size_t>(i)];
      if (!advanceInternalState)
        selectable.queuedPriorityScalers.clear();
      else if (isAnySelected)
        selectable.Step(i == iSelectableLastSelected);
    }
    ForgetSelection();
  }

  void DisableAll() {
    for (Selectable& selectable : selectables) selectable.IsEnabled = false;
  }
  void Enable(const T& element) {
    ForEach(element, [](Selectable& selectable) { selectable.IsEnabled = true; });
  }
  /// The next update steps it as if it had been chosen, but keeps its scalers.
  void SimulateSelected(const T& element) {
    ForEach(element, [](Selectable& selectable) { selectable.isSimulateSelected = true; });
  }
  /// Makes it `scale` times as likely from the next update on, for that many more steps or until it is chosen.
  /// With a negative count, only being chosen ends it.
  void QueuePriorityScaler(const T& element, float scale, int stepCount) {
    ForEach(element, [&](Selectable& selectable) {
      selectable.queuedPriorityScalers.push_back({scale, stepCount < 0 ? -1 : selectable.iStep + 1 + stepCount});
    });
  }
  /// The element keeps its step.
  template <class Ramp>
  void ReplaceRamp(const T& element, const Ramp& ramp) {
    ForEach(element, [&](Selectable& selectable) { selectable.ramp = std::make_shared<Ramp>(ramp); });
  }

 private:
  template <class Action>
  void ForEach(const T& element, Action action) {
    for (Selectable& selectable : selectables)
      if (selectable.Element == element) action(selectable);
  }

  void ForgetSelection() {
    iSelectableLastSelected = -1;
    for (Selectable& selectable : selectables) selectable.isSimulateSelected = false;
  }

  std::vector<Selectable> selectables;
  int iSelectableLastSelected = -1;
};
