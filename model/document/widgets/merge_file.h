// The name of a file that the export inserts into the print job unchanged. Its settings are not
// stored, and its class is not in the shape registry.
#pragma once

#include "model/document/roots/widget.h"

namespace orv {

enum class TzelMergeFilePosition {
  mfpHeader,
  mfpAfterJobBegin,
  mfpAfterLabelSizeDef,
  mfpBeforeLabelQty,
  mfpAfterLabelQty
};

class ZELOBJECTSDB_EXPORT TzelMergeFile : public TzelLinkedWidget {
 public:
  static const TZWDeShapeClass kClass;

  const QString& Filename() const { return FFileName; }
  void SetFilename(const QString& value) { FFileName = value; }
  bool Active() const { return FActive; }
  void SetActive(bool value) { FActive = value; }
  TzelMergeFilePosition Position() const { return FPosition; }
  void SetPosition(TzelMergeFilePosition value) { FPosition = value; }

  const TPropertyTable& Published() const override;

 protected:
  ~TzelMergeFile() override = default;

 private:
  QString FFileName;
  bool FActive = false;
  TzelMergeFilePosition FPosition = TzelMergeFilePosition::mfpHeader;
};

}  // namespace orv
