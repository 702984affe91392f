#include "host/start/session.h"

#include <QThreadPool>

#include "base/scope_guard.h"
#include "common/computer/system_folders.h"
#include "common/text/translate.h"
#include "container/engine/label/label_file.h"
#include "container/password_dialog.h"
#include "host/start/samples_variable.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/document/database/login.h"
#include "model/start.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/waiting/waiting.h"
#include "platform/spooler.h"

namespace orv {

THostSession::THostSession() {
  SetSamplesVariable(TzelSystemFolders().GetZelSamplePath());
  StartModel();
  base::ScopeGuard failed(StopModel);
  OpenCatalogues();
  failed.Dismiss();
  UsePasswordDialog();
  UseLoginDialogs();
  SetWaitWindow(ShowWait);
  zelSFS->OnBackupError = [](const std::string& message) {
    ShowTaskDialog(nullptr, {.Title = Tr("Warning"),
                             .Content = QString::fromStdString(message),
                             .Icon = QMessageBox::Warning});
  };
}

THostSession::~THostSession() {
  QThreadPool::globalInstance()->waitForDone();
  platform::StopSpooler();
  zelSFS->OnBackupError = nullptr;
  CloseCatalogues();
  StopModel();
}

}  // namespace orv
