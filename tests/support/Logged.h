#pragma once
#include <string>
#include <vector>

/// Collects what is logged while it lives, in place of the error stream. Errors that no `Logged` collects fail their
/// test.
class Logged {
 public:
  Logged();
  ~Logged();
  const std::vector<std::string>& Lines() const;

  static void FailOnErrors();  // from now on
};
