// The base of plug-ins that are one modal window on the active document.
#pragma once

#include "packages/framework/interfaces/wizard_interfaces.h"
#include "packages/framework/plugins/visual_plugin.h"

namespace orv {

class TzelObjectsDB;

namespace wizards {

class TWizardPlugin : public TzelVisualPluginBaseClass, public IZelWizardPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IZelWizardPlugin)

 public:
  using TzelVisualPluginBaseClass::TzelVisualPluginBaseClass;

 protected:
  // The active document, or null.
  TzelObjectsDB* ActiveLabel() const;
  static bool IsDesignerMissing();
  // Returns the parent for the wizard's window: the dialog that has started the wizard, or else the
  // main window.
  QWidget* WindowBelow() const;
  // Runs a modal window, which remembers its place in the plug-in's settings.
  TModalResult ShowModal(TzelForm& window);
};

}  // namespace wizards
}  // namespace orv
