#include "engine/localisation/Localized.h"

#include "engine/text/Text.h"

namespace engine {

void Localized::Describe(Fields& fields) { MEMBERS(fields, term, onApply); }

void Localized::SetTerm(std::string newTerm) {
  term = std::move(newTerm);
  Apply();
}

void Localized::SetParameter(std::string_view name, std::string value, bool apply) {
  parameters.insert_or_assign(std::string(name), std::move(value));
  if (apply) Apply();
}

void Localized::OnEnabled() {
  Localisation::onChanged.Add({this, &Localized::Apply});
  Apply();
}
void Localized::OnDisabled() { Localisation::onChanged.Remove(this); }

void Localized::Apply() {
  auto* text = object().Get<Text>();
  if (term.empty() || !text) return;
  std::string code = Localisation::Code(), asWritten = translation = Localisation::Text(term, parameters);
  onApply();
  text->language = code;
  text->rightToLeft = Localisation::IsRightToLeft(code);
  // In these, `onApply` reorders the letters for renderers that cannot shape them. Ours can, and draws them as written.
  bool isRewritten = code == "hi" || code == "th";
  text->Set(translation, isRewritten ? asWritten : "");
}

}  // namespace engine
