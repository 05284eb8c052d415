#pragma once
#include <string>
#include <vector>

/// Collects what is logged while it lives, in place of the error stream.
class Logged {
 public:
  Logged();
  ~Logged();
  const std::vector<std::string>& Lines() const;
};
