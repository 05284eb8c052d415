#pragma once
#include "engine/localisation/Localisation.h"
#include "engine/scene/Scene.h"

namespace engine {

/// Keeps the text beside it in the player's language.
class Localized : public Component {
 public:
  std::string translation;  // that is shown next
  Event<> onApply;          // comes before that, and may rewrite it

  void Describe(Fields& fields) override;

  /// Without a term the text is left alone.
  void SetTerm(std::string newTerm);
  const std::string& Term() const { return term; }
  /// Sets a parameter of the translation. To set several, apply only with the last.
  void SetParameter(std::string_view name, std::string value, bool apply = true);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Apply();

  std::string term;
  Localisation::Parameters parameters;
};

}  // namespace engine
