#pragma once
#include "kit/Platform.h"

/// Shows objects that offer sharing, and hides their replacements for platforms without it. Every platform has it.
class EnableOrDisableAccordingToSocialIntegration : public Component {
 public:
  enum class EnableOptions { EnabledOnlyWithSocialIntegrationAvailable, DisabledOnlyWithSocialIntegrationAvailable };
  struct Item {
    EnableOptions enableOptions = EnableOptions::EnabledOnlyWithSocialIntegrationAvailable;
    Ref<Object> gameObject;
    void Describe(Fields& fields) { MEMBERS(fields, enableOptions, gameObject); }
  };

  void Describe(Fields& fields) override { MEMBERS(fields, items); }

 protected:
  void OnCreate() override {
    for (const Item& item : items)
      if (item.gameObject)
        item.gameObject->SetActive(item.enableOptions == EnableOptions::EnabledOnlyWithSocialIntegrationAvailable);
  }

 private:
  std::vector<Item> items;
};
