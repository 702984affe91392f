// The one list of the printers that are installed on this computer, those of our own spooler and
// those of the system's. For the thread of the user interface.
#pragma once

#include "common/lists/string_list_ex.h"
#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TPrintersProxy {
 public:
  // The names, sorted. Asks for them anew unless the list is frozen.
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
