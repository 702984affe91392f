#include "model/document/settings/user_settings.h"

#include "base/scope_guard.h"
#include "model/base/stored_fields.h"

namespace orv {
namespace {

QStringList ReadLines(pugi::xml_node node, const char* name) {
  return xml::ReadText(node, name).remove('\r').split('\n', Qt::SkipEmptyParts);
}

void WriteLines(pugi::xml_node node, const char* name, const QStringList& lines) {
  const QString lineEnd = QStringLiteral("\r\n");
  if (!lines.isEmpty()) xml::Write(node, name, lines.join(lineEnd) + lineEnd);
}

}  // namespace

TzelUserSettings::TzelUserSettings(IzelDocument* owner) : TDocumentSettings(owner) {
  DefaultPen.SetColor(clBlack);
  DefaultBrush.SetColor(clBlack);
  FBackgroundPicture.OnChange = [this] { DoChanged(); };
}

void TzelUserSettings::DoChanged() {
  Report(OnUserSettingsChanged, TzelObjectsDBEventType::zelobjdbUserSettings);
}

void TzelUserSettings::Assign(const TzelUserSettings& source) {
  if (&source == this) return;
  FValues = source.FValues;
  {
    auto onChange = std::exchange(FBackgroundPicture.OnChange, nullptr);
    const base::ScopeGuard restore([&] { FBackgroundPicture.OnChange = std::move(onChange); });
    FBackgroundPicture.Assign(source.FBackgroundPicture);
  }
  BackgroundPictureRotated = source.BackgroundPictureRotated;
  DefaultPen.Assign(source.DefaultPen);
  DefaultBrush.Assign(source.DefaultBrush);
  DefaultFont.Assign(source.DefaultFont);
  DefaultFontHeight = source.DefaultFontHeight;
  ColorManagementProperties = source.ColorManagementProperties;
  PictureSplitCustomColors = source.PictureSplitCustomColors;
  CustomColors = source.CustomColors;
  DesignGuides.Assign(source.DesignGuides);
  Changed();
}

void TzelUserSettings::Fields(auto& self, auto field) {
  auto& values = self.FValues;
  field("MeasuringUnit", values.MeasuringUnit, TzelMeasuringUnit::zelmuINCH);
  field("GridSizeX", values.GridSizeX);
  field("GridSizeY", values.GridSizeY);
  field("GridGroupCount", values.GridGroupCount);
  field("GridColor", values.GridColor);
  field("GridGroupColor", values.GridGroupColor);
  field("SnapToGrid", values.SnapToGrid);
  field("CursorGuide", values.CursorGuide);
  field("GridType", values.GridType, TZWDeGridType::zwgtLine);
  field("BkgColor", values.BackgroundColor);
  field("LayerColor", values.LabelColor);
  field("HottrackPointInColor", values.HottrackPointInColor);
  field("HottrackPointOutColor", values.HottrackPointOutColor);
  field("HTrackRefPtColor", values.HottrackRefPointColor);
  field("HottrackPointSize", values.HottrackPointSize);
  field("HottrackLineColor", values.HottrackLineColor);
  field("HottrackLineStyle", values.HottrackLineStyle, TPenStyle::psAlternate);
  field("SelectionPointInColor", values.SelectionPointInColor);
  field("SelectionPointOutColor", values.SelectionPointOutColor);
  field("SelRefPtColor", values.SelectionRefPointColor);
  field("SelectionPointSize", values.SelectionPointSize);
  field("SelectionLineColor", values.SelectionLineColor);
  field("SelectionLineStyle", values.SelectionLineStyle, TPenStyle::psAlternate);
  field("RulersColor", values.RulersColor);
  field("RulersSize", values.RulersSize);
  field("RulersShowNumbers", values.RulersShowNumbers);
  field("RulersVisible", values.RulersVisible);
  field("RulersOrigin", values.RulersOrigin, TZWDeRulersOrigin::zwrulOrigCenter);
  field("BkgRotation", self.BackgroundPictureRotated);
  field("Height", self.DefaultFontHeight);
  field.Part("BkgProps", "TZWDePictureProps", self.FBackgroundPicture);
  field.Part("DefaultPen", "TZWDeShapePen", self.DefaultPen);
  field.Part("DefaultBrush", "TZWDeShapeBrush", self.DefaultBrush);
  field.Part("DefaultFont", "TZWDeShapeFont", self.DefaultFont);
}

void TzelUserSettings::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  // The values of these settings when their elements are missing.
  const TValues defaults;
  FValues.GridSizeX = defaults.GridSizeX;
  FValues.GridSizeY = defaults.GridSizeY;
  FValues.GridGroupCount = defaults.GridGroupCount;
  FValues.GridGroupColor = clInactiveCaption;
  FValues.GridType = defaults.GridType;
  FValues.HottrackLineStyle = defaults.HottrackLineStyle;
  FValues.SelectionLineStyle = defaults.SelectionLineStyle;
  FValues.RulersOrigin = defaults.RulersOrigin;

  const xml::TReader field{node};
  Fields(*this, field);
  field.Part("SplitColors", "TzelColorManagementProperties", ColorManagementProperties);
  PictureSplitCustomColors = ReadLines(node, "SplitCustomColors");
  CustomColors = ReadLines(node, "CustomColors");
  field.Part("DesignGuides", "TZWDeGuides", DesignGuides);
}

void TzelUserSettings::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  const xml::TWriter field{node};
  Fields(*this, field);
  // The file format has this element, which is always empty.
  xml::AppendPart(node, "DesignGrid", "TzelDesignGrid");
  field.Part("SplitColors", "TzelColorManagementProperties", ColorManagementProperties);
  WriteLines(node, "SplitCustomColors", PictureSplitCustomColors);
  WriteLines(node, "CustomColors", CustomColors);
  field.Part("DesignGuides", "TZWDeGuides", DesignGuides);
}

}  // namespace orv
