#include "model/document/settings/layout_properties.h"

#include <QFileInfo>

#include "model/base/stored_fields.h"

namespace orv {

QString CompactFileName(const QString& fileName, int maxLength) {
  return QFileInfo(fileName).completeBaseName().remove(' ').remove('\t').left(maxLength);
}

// Takes one gap away instead of adding those between the columns, because other programs expect
// that number. PaperOf gives the width that the labels really take.
double TzelLayoutProperties::GetGlobalWidth() const {
  const int columns = FLayoutGrid.Columns();
  return columns == 1 ? Width() : columns * Width() - FLayoutGrid.ColumnsGap();
}

TRectF TzelLayoutProperties::OrientedLabel() const {
  TRectF label(0, 0, Width(), Height());
  GetLayoutSizeAgainstRotation(LayoutOrientation(), 0, label.Right, label.Bottom);
  return label;
}

void TzelLayoutProperties::SetLayoutGrid(const TzelLayoutGrid& value) {
  const TItemUpdate update(*this);
  FLayoutGrid.Assign(value);
  Changed();
}

void TzelLayoutProperties::SetMessageTimeout(int value) {
  if (value == FValues.MessageTimeout) return;
  const TItemUpdate update(*this);
  FValues.MessageTimeout = std::max(value, 0);
  Changed();
}

void TzelLayoutProperties::SetDefaultPicturePath(const QString& value) {
  const bool isComplete = value.isEmpty() || value.endsWith('/') || value.endsWith('\\');
  Set(FValues.DefaultPicturePath, isComplete ? value : value + '/');
}

void TzelLayoutProperties::SetDefaultPictureExt(const QString& value) {
  Set(FValues.DefaultPictureExt, value.isEmpty() || value.startsWith('.') ? value : '.' + value);
}

void TzelLayoutProperties::SetGap(double value) {
  if (value == FValues.Gap) return;
  if (!InUpdate()) FValues.PageHeight = Height() + value;
  SetQuietly(FValues.Gap, value);
}

void TzelLayoutProperties::SetDBStorageName(const QString& value) {
  constexpr int kLongest = 128;
  if (value != FValues.DBStorageName)
    SetQuietly(FValues.DBStorageName, CompactFileName(value, kLongest));
}

void TzelLayoutProperties::DoChanged() {
  Report(OnLayoutPropertiesChanged, TzelObjectsDBEventType::zelobjdbLayoutProperties);
}

void TzelLayoutProperties::Assign(const TzelLayoutProperties& source) {
  Assign2(source);
  OnLayoutPropertiesChanged = source.OnLayoutPropertiesChanged;
}

void TzelLayoutProperties::Assign2(const TzelLayoutProperties& source) {
  FValues = source.FValues;
  FLayoutGrid.Assign(source.FLayoutGrid);
  FMedia.Assign(source.FMedia);
  FMargins.Assign(source.FMargins);
}

void TzelLayoutProperties::Fields(auto& self, auto field) {
  auto& values = self.FValues;
  field("MeasuringUnit", values.MeasuringUnit, TzelMeasuringUnit::zelmuINCH);
  field("LayCountry", values.LayoutCountry, TzelLayoutCountry::zellyCountryZH);
  field("OffsetX", values.OffsetX);
  field("OffsetY", values.OffsetY);
  field("PageWidth", values.PageWidth);
  field("PageHeight", values.PageHeight);
  field("Height", values.Height);
  field("RoundedCorner", values.RoundedCorners);
  field("Width", values.Width);
  field("Description", values.Description);
  field("DisplayName", values.DisplayName);
  field("DefaultGap", values.Gap);
  field("ShowLaserParams", values.ShowLaserParameters);
  field("Orientation", values.LayoutOrientation, TzelLayoutOrientation::zelLayLandscape);
  field("MediaType", values.MediaType, TzelMediaType::zelmtContinuous);
  field("AutoFontDownload", values.AutoFontDownload);
  field.Optional("ForceSA", self.FForceTextAsStandalone, true);
  field("FileNameEncoding", self.FFileEncoding, TzelFileEncoding::zelencdASCII);
  field.Optional("ShowOMsg", values.ShowOpenMessage);
  field.Optional("OpMsg", values.OpenMessage);
  field.Optional("MsgTimeout", values.MessageTimeout);
  field.Optional("StdaName", values.StandaloneName);
  field.Optional("DBStoreName", values.DBStorageName);
  field.Optional("NoPromptDial", values.DontShowPromptDialog);
  field.Optional("BeforeJob", self.FBeforeJob);
  field.Optional("AfterJob", self.FAfterJob);
  field.Optional("Path", values.DefaultPicturePath);
  field.Optional("DefExt", values.DefaultPictureExt);
  field.Part("Margins", "TzelMargins", self.FMargins);
  field.Part("Media", "TzelMedia", self.FMedia);
  field.Part("LayoutGrid", "TzelLayoutGrid", self.FLayoutGrid);
}

void TzelLayoutProperties::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  // These settings get their defaults when their elements are missing.
  const TValues defaults;
  FValues.MeasuringUnit = defaults.MeasuringUnit;
  FValues.LayoutCountry = defaults.LayoutCountry;
  FValues.Gap = defaults.Gap;
  FValues.LayoutOrientation = defaults.LayoutOrientation;
  FValues.MediaType = defaults.MediaType;
  Fields(*this, xml::TReader{node});
}

void TzelLayoutProperties::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
  if (LayoutCountry() == TzelLayoutCountry::zellyCountryDefault) node.remove_child("LayCountry");
}

}  // namespace orv
