#pragma once
#include <map>
#include <vector>

/// Grows a row of symbols by rules, for example a storey for the rock of a pattern.
class ReplacementGrammar {
 public:
  struct ReplacementRule {
    int variable;
    std::vector<int> replacement;
  };

  /// In each step every symbol becomes what one of its rules says, drawn anew. It ends after so many steps, or when the
  /// row is that long. A symbol without a rule is dropped.
  std::vector<int> Generate(std::vector<int> axiom, const std::vector<ReplacementRule>& replacementRules,
                            int maxStepCount, int stopAtLength);

 private:
  void AddReplacementRule(const ReplacementRule& rule);
  std::vector<int> Step(const std::vector<int>& state) const;

  std::map<int, std::vector<std::vector<int>>> replacementRules;
};
