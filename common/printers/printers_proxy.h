// The list of all installed printers, including those of our own spooler. It must be used in the
// user interface's thread.
#pragma once

#include "common/lists/string_list_ex.h"
#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TPrintersProxy {
 public:
  // Returns the sorted names. The list is updated first, unless it is frozen.
  static const TStringListEx& GetPrinters();

  // Updates the list and freezes it until EndSnapShot is called. This is meant for a dialog that
  // often calls GetPrinters while it is open. A second call has no effect, and the first
  // EndSnapShot ends the snapshot.
  static void BeginSnapshot();
  static void EndSnapShot();

 private:
  friend void StopCommon();

  static TStringListEx FPrinters;
  static bool FFreezePrinterList;
};

}  // namespace orv
