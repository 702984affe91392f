// What the designer's dialogs ask of the host and of other plug-ins. Without a host, or without the
// plug-in, nothing exists and nothing happens.
#pragma once

#include <QStringList>
#include <optional>

namespace orv {

class TzelBarcode;
class TzelColorManagementProperties;
class TzelCompoundPrompts;

namespace services {

bool ExpertMode();
bool DBPluginExists();
bool KeywordPluginExists();

// Opens the dialog for colour management, which edits both arguments in place.
void ShowColorManagementForm(TzelColorManagementProperties& properties, QStringList& splitColors);

bool ImageGalleryPluginExists();
// Opens the picture gallery. Returns the chosen file, or nothing when the user cancels.
std::optional<QString> ChooseFromGallery();

// The wizards edit their argument, and tell whether the user has confirmed.
bool CompoundPromptsPluginExists();
bool RunCompoundPromptsWizard(TzelCompoundPrompts& prompts);
bool SymbologyWizardExists(const TzelBarcode& barcode);
bool RunSymbologyWizard(TzelBarcode& barcode);

}  // namespace services
}  // namespace orv
