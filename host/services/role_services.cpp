#include "host/services/role_services.h"

#include "model/document/prompts/compound_prompts.h"
#include "packages/framework/interfaces/wizard_interfaces.h"

namespace orv {

bool TRoleServices::IsKeyword(const QString& word, bool useGlobalFormat,
                              TzelKeyWordLanguages languages) {
  auto* const wizard = qobject_cast<IZelKeyWordWizardPlugin*>(GetKeyWordWizard());
  return wizard && wizard->IsKeyword(word, useGlobalFormat, languages);
}

void TRoleServices::GetKeywordGlobalFormat(TzelTextFormatting& formatting) {
  if (auto* const wizard = qobject_cast<IZelKeyWordWizardPlugin*>(GetKeyWordWizard()))
    wizard->GetKeywordGlobalFormat(formatting);
}

void TRoleServices::RegisterCompoundPrompts(QObject& plugin, const QString& description) {
  TzelRegisterCompoundPrompts::Register(&plugin, description);
}

void TRoleServices::UnRegisterCompoundPrompts(QObject& plugin) {
  TzelRegisterCompoundPrompts::UnRegister(&plugin);
}

QObject* TRoleServices::GetCompoundPrompts() const {
  return static_cast<QObject*>(TzelRegisterCompoundPrompts::GetPlugin());
}

QString TRoleServices::CompoundPromptsDescription() const {
  return TzelRegisterCompoundPrompts::GetDescription();
}

}  // namespace orv
