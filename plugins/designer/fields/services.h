// The functions of the host and of other plug-ins that the designer's dialogs use. Without a host,
// or without the plug-in, they do nothing and find nothing.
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
// Opens the picture gallery. Returns the chosen file, or std::nullopt if the user cancels.
std::optional<QString> ChooseFromGallery();

// The wizards edit their argument, and return whether the user has pressed OK.
bool CompoundPromptsPluginExists();
bool RunCompoundPromptsWizard(TzelCompoundPrompts& prompts);
bool SymbologyWizardExists(const TzelBarcode& barcode);
bool RunSymbologyWizard(TzelBarcode& barcode);

}  // namespace services
}  // namespace orv
