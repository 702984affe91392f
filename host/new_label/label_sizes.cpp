#include "host/new_label/label_sizes.h"

#include "model/document/settings/layout_properties.h"
#include "packages/framework/forms/form_storage.h"

namespace orv {
namespace {

const QString kColumnsKey = QStringLiteral("seColumns.Value");

constexpr std::pair<const char*, double TLabelSizes::*> kLengths[] = {
    {"seGap.FloatValue", &TLabelSizes::Gap},
    {"seHorizontalGap.FloatValue", &TLabelSizes::HorizontalGap},
    {"seLabelHeight.FloatValue", &TLabelSizes::LabelHeight},
    {"seLabelWidth.FloatValue", &TLabelSizes::LabelWidth},
    {"seMarginLeft.FloatValue", &TLabelSizes::MarginLeft},
    {"seMarginTop.FloatValue", &TLabelSizes::MarginTop},
    {"sePaperHeight.FloatValue", &TLabelSizes::PaperHeight},
    {"sePaperWidth.FloatValue", &TLabelSizes::PaperWidth}};

}  // namespace

void TLabelSizes::FitPaper() {
  if (Columns == 1) HorizontalGap = 0;
  LabelWidthOrGapChanged();
  LabelHeightOrGapChanged();
}

void TLabelSizes::Load(const TFormStorage& storage) {
  if (const int stored = storage.ReadString(kColumnsKey).toInt()) Columns = stored;
  for (const auto& [key, length] : kLengths)
    this->*length = storage.ReadFloat(QString::fromLatin1(key), this->*length);
}

void TLabelSizes::Save(TFormStorage& storage) const {
  storage.WriteString(kColumnsKey, QString::number(Columns));
  for (const auto& [key, length] : kLengths)
    storage.WriteFloat(QString::fromLatin1(key), this->*length);
}

void TLabelSizes::Fill(TzelLayoutProperties& layout) const {
  layout.LayoutGrid().SetColumns(Columns);
  layout.SetHeight(LabelHeight);
  layout.SetWidth(LabelWidth);
  layout.SetPageWidth(PaperWidth);
  layout.SetPageHeight(PaperHeight);
  layout.Margins().SetLeft(MarginLeft);
  layout.Margins().SetTop(MarginTop);
  layout.LayoutGrid().SetColumnsGap(HorizontalGap);
  layout.SetGap(PaperHeight - LabelHeight);
}

}  // namespace orv
