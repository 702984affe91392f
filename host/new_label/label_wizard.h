// The wizard that starts a new label: from typed sizes, from a label stock, or as a copy of a file.
#pragma once

#include <optional>

#include "packages/framework/interfaces/host_interface.h"

namespace orv {

class THostSettings;
class TzelLayoutProperties;

enum class TWizardStatus { NewLabel, FromExistingFormat, Duplicate };

struct TLabelWizardResult {
  TWizardStatus WizardStatus = TWizardStatus::NewLabel;
  // DuplicateLabelName and ClearLabelContent are set only for a duplicate.
  QString DuplicateLabelName;
  bool ClearLabelContent = false;
};

// Shows the wizard. Returns std::nullopt if the user cancels. The wizard starts in the layout's
// unit, and fills the layout unless the user duplicates a label. `importFilters` are the file types
// that can be duplicated, separated by "|".
std::optional<TLabelWizardResult> ShowLabelWizard(QWidget* owner, THostSettings& settings,
                                                  TNewDocumentAction action,
                                                  const QString& importFilters,
                                                  TzelLayoutProperties& layout);

}  // namespace orv
