#include "common/start/root_folder_advice.h"

#include "base/root_folder.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"

namespace orv {

QString RootFolderAdvice() {
  const QString advice = base::IsRootFolderTaken()
                             ? Tr("The folder %1 is used by another user. Set the environment "
                                  "variable ORV_ROOT to a folder of your own.")
                             : Tr("Check that the folder %1 can be written.");
  return advice.arg(FromHostPath(base::RootFolder()));
}

}  // namespace orv
