#pragma once
#include <string>
#include <vector>

/// A collector of everything that is logged during its lifetime, which then does not reach the error stream. An error
/// that no `Logged` collects fails the test.
class Logged {
 public:
  Logged();
  ~Logged();
  const std::vector<std::string>& Lines() const;

  static void FailOnErrors();  // from now on
};
