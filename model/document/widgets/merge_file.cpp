#include "model/document/widgets/merge_file.h"

namespace orv {
namespace {

constexpr const char* kPositionNames[] = {"mfpHeader", "mfpAfterJobBegin", "mfpAfterLabelSizeDef",
                                          "mfpBeforeLabelQty", "mfpAfterLabelQty"};

}  // namespace

const TZWDeShapeClass TzelMergeFile::kClass{"TzelMergeFile",
                                            [] { return ShapePtr(MakeShape<TzelMergeFile>()); }};

const TPropertyTable& TzelMergeFile::Published() const {
  using T = TzelMergeFile;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Active, &T::SetActive>("Active", "Boolean", "", kBooleanNames),
      Publish<&T::Position, &T::SetPosition>("Position", "TzelMergeFilePosition", "",
                                             kPositionNames),
      Publish<&T::Filename, &T::SetFilename>("Filename", "string")};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelLinkedWidget::Published()};
  return kTable;
}

}  // namespace orv
