#include "plugins/tools/wizard_parts/wizard_plugin.h"

#include <QApplication>

#include "packages/framework/documents/document.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"

namespace orv::wizards {

TzelObjectsDB* TWizardPlugin::ActiveLabel() const {
  TzelDocument* const document = HostApp() ? HostApp()->GetDocuments().ActiveDocument() : nullptr;
  return document ? &document->ObjectsDB() : nullptr;
}

bool TWizardPlugin::IsDesignerMissing() {
  const auto* const designers = Service<IZelDesignerServices>();
  return designers && !designers->DesignerExists();
}

QWidget* TWizardPlugin::WindowBelow() const {
  if (QWidget* const dialog = QApplication::activeModalWidget()) return dialog;
  return HostApp() ? HostApp()->GetMainHandle() : nullptr;
}

TModalResult TWizardPlugin::ShowModal(TzelForm& window) {
  if (HostApp()) window.GetjvFormStorage().AppStorage = &IniFileStorage();
  return window.ShowModal();
}

}  // namespace orv::wizards
