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

  // A dialog that looks printers up again and again freezes the list while it is open. Calls do not
  // nest: the first EndSnapShot ends the snapshot.
  static void BeginSnapshot();
  static void EndSnapShot();

 private:
  friend void StopCommon();

  static TStringListEx FPrinters;
  static bool FFreezePrinterList;
};

}  // namespace orv
