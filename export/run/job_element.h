// What a job holds for one record or label.
#pragma once

#include "common/files/ql_bin_stream.h"
#include "export/commands/string_builder.h"

namespace orv {

class TZWDeShapeBase;

struct TQuillanExportListElem {
  // The first element defines the whole label. The others only replace what has changed.
  bool CompleteDefinition = false;
  // The counter whose last printed value the printer reports, null for none.
  TZWDeShapeBase* WinfObject = nullptr;
  // The command that loads the stored label whose fields this element fills in.
  QString AdditionnalLayoutInfo;

  TzelStringBuilder PictureDelete;
  TQLBinStream FontsStream;
  TQLBinStream ImageStream;
  TzelStringBuilder QuillanStream;
};

}  // namespace orv
