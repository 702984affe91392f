// The part of a job for a single record or label.
#pragma once

#include "common/files/ql_bin_stream.h"
#include "export/commands/string_builder.h"

namespace orv {

class TZWDeShapeBase;

struct TQuillanExportListElem {
  // The first element defines the whole label. The others only replace changed parts.
  bool CompleteDefinition = false;
  // The counter whose last printed value the printer reports, or null.
  TZWDeShapeBase* WinfObject = nullptr;
  // The command that loads the stored label. This element fills in the label's fields.
  QString AdditionnalLayoutInfo;

  TzelStringBuilder PictureDelete;
  TQLBinStream FontsStream;
  TQLBinStream ImageStream;
  TzelStringBuilder QuillanStream;
};

}  // namespace orv
