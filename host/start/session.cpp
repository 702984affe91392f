#include "host/start/session.h"

#include <malloc.h>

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
namespace {

// Saving, copying or pasting a large label takes a hundred megabytes for a moment. The system would
// otherwise get them back each time, and fetching them again can take longer than the work itself.
void KeepFreedMemory() {
  constexpr int kMegabyte = 1 << 20;
  mallopt(M_MMAP_THRESHOLD, 32 * kMegabyte);
  mallopt(M_TRIM_THRESHOLD, 256 * kMegabyte);
}

}  // namespace

THostSession::THostSession() {
  KeepFreedMemory();
  SetSamplesVariable(TzelSystemFolders().GetZelSamplePath());
  StartModel();
  base::ScopeGuard failed(StopModel);
  OpenCatalogues();
  failed.Dismiss();
  UsePasswordDialog();
  UseLoginDialog();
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
