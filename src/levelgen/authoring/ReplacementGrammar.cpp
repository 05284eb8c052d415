#include "levelgen/authoring/ReplacementGrammar.h"

#include <algorithm>

#include "engine/maths/Random.h"
#include "kit/Logging.h"

std::vector<int> ReplacementGrammar::Generate(std::vector<int> axiom, const std::vector<ReplacementRule>& rules,
                                              int maxStepCount, int stopAtLength) {
  replacementRules.clear();
  for (const ReplacementRule& rule : rules) AddReplacementRule(rule);
  for (int step = 0; step < maxStepCount && static_cast<int>(axiom.size()) < stopAtLength; ++step) axiom = Step(axiom);
  return axiom;
}

void ReplacementGrammar::AddReplacementRule(const ReplacementRule& rule) {
  auto& known = replacementRules[rule.variable];
  if (std::find(known.begin(), known.end(), rule.replacement) == known.end()) return known.push_back(rule.replacement);
  std::string text;
  for (int symbol : rule.replacement) text += " " + std::to_string(symbol);
  Logging::LogError("Replacement rule already present: " + std::to_string(rule.variable) + text);
}

std::vector<int> ReplacementGrammar::Step(const std::vector<int>& state) const {
  std::vector<int> next;
  for (int symbol : state) {
    auto known = replacementRules.find(symbol);
    if (known == replacementRules.end()) {
      Logging::LogError("variable not found in replacement rules: " + std::to_string(symbol));
      continue;
    }
    auto& choices = known->second;
    auto& chosen = choices[static_cast<size_t>(engine::Random::Range(0, static_cast<int>(choices.size())))];
    next.insert(next.end(), chosen.begin(), chosen.end());
  }
  return next;
}
