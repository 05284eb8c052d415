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

  /// In each step every symbol is replaced by one of its rules, drawn anew. It ends after the given number of steps, or
  /// when the row reaches the given length. A symbol without a rule is dropped.
  std::vector<int> Generate(std::vector<int> axiom, const std::vector<ReplacementRule>& replacementRules,
                            int maxStepCount, int stopAtLength);

 private:
  void AddReplacementRule(const ReplacementRule& rule);
  std::vector<int> Step(const std::vector<int>& state) const;

  std::map<int, std::vector<std::vector<int>>> replacementRules;
};
