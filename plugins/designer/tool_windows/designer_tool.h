// The base class of the designer's tool windows. They do not own a document: the main window
// attaches them to the active label, and detaches them before the label is destroyed.
#pragma once

#include "packages/framework/forms/dock_form.h"

namespace orv {

class TfrmDesignerTool : public TfrmTool {
 public:
  // `name` is the window's section in the settings, and `caption` the translation key of its title.
  TfrmDesignerTool(const char* name, const char* caption, QWidget* parent);
};

}  // namespace orv
