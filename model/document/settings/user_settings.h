// The editor settings that are stored in a document, and the appearance of new objects.
#pragma once

#include <QStringList>

#include "drawing/controls/base/picture_props.h"
#include "drawing/editor/guides/guides.h"
#include "drawing/editor/guides/rulers.h"
#include "drawing/pictures/color_management.h"
#include "drawing/styles/shape_brush.h"
#include "drawing/styles/shape_font.h"
#include "drawing/styles/shape_pen.h"
#include "drawing/surface/settings/grid_properties.h"
#include "model/document/settings/document_settings.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelUserSettings : public TDocumentSettings {
 public:
  explicit TzelUserSettings(IzelDocument* owner = nullptr);

  TzelMeasuringUnit MeasuringUnit() const { return FValues.MeasuringUnit; }
  void SetMeasuringUnit(TzelMeasuringUnit value) { Set(FValues.MeasuringUnit, value); }

  // The grid's distances in millimetres.
  double GridSizeX() const { return FValues.GridSizeX; }
  void SetGridSizeX(double value) { Set(FValues.GridSizeX, value); }
  double GridSizeY() const { return FValues.GridSizeY; }
  void SetGridSizeY(double value) { Set(FValues.GridSizeY, value); }
  int GridGroupCount() const { return FValues.GridGroupCount; }
  void SetGridGroupCount(int value) { Set(FValues.GridGroupCount, value); }
  TColor GridColor() const { return FValues.GridColor; }
  void SetGridColor(TColor value) { Set(FValues.GridColor, value); }
  TColor GridGroupColor() const { return FValues.GridGroupColor; }
  void SetGridGroupColor(TColor value) { Set(FValues.GridGroupColor, value); }
  bool SnapToGrid() const { return FValues.SnapToGrid; }
  void SetSnapToGrid(bool value) { Set(FValues.SnapToGrid, value); }
  bool CursorGuide() const { return FValues.CursorGuide; }
  void SetCursorGuide(bool value) { Set(FValues.CursorGuide, value); }
  TZWDeGridType GridType() const { return FValues.GridType; }
  void SetGridType(TZWDeGridType value) { Set(FValues.GridType, value); }

  // The colour around the label.
  TColor BackgroundColor() const { return FValues.BackgroundColor; }
  void SetBackgroundColor(TColor value) { Set(FValues.BackgroundColor, value); }
  // The colour of the label itself.
  TColor LabelColor() const { return FValues.LabelColor; }
  void SetLabelColor(TColor value) { Set(FValues.LabelColor, value); }

  // The colours of the marks that show the object under the mouse.
  TColor HottrackPointInColor() const { return FValues.HottrackPointInColor; }
  void SetHottrackPointInColor(TColor value) { Set(FValues.HottrackPointInColor, value); }
  TColor HottrackPointOutColor() const { return FValues.HottrackPointOutColor; }
  void SetHottrackPointOutColor(TColor value) { Set(FValues.HottrackPointOutColor, value); }
  TColor HottrackRefPointColor() const { return FValues.HottrackRefPointColor; }
  void SetHottrackRefPointColor(TColor value) { Set(FValues.HottrackRefPointColor, value); }
  int HottrackPointSize() const { return FValues.HottrackPointSize; }
  void SetHottrackPointSize(int value) { Set(FValues.HottrackPointSize, value); }
  TColor HottrackLineColor() const { return FValues.HottrackLineColor; }
  void SetHottrackLineColor(TColor value) { Set(FValues.HottrackLineColor, value); }
  TPenStyle HottrackLineStyle() const { return FValues.HottrackLineStyle; }
  void SetHottrackLineStyle(TPenStyle value) { Set(FValues.HottrackLineStyle, value); }

  // The colours of the marks that show selected objects.
  TColor SelectionPointInColor() const { return FValues.SelectionPointInColor; }
  void SetSelectionPointInColor(TColor value) { Set(FValues.SelectionPointInColor, value); }
  TColor SelectionPointOutColor() const { return FValues.SelectionPointOutColor; }
  void SetSelectionPointOutColor(TColor value) { Set(FValues.SelectionPointOutColor, value); }
  TColor SelectionRefPointColor() const { return FValues.SelectionRefPointColor; }
  void SetSelectionRefPointColor(TColor value) { Set(FValues.SelectionRefPointColor, value); }
  int SelectionPointSize() const { return FValues.SelectionPointSize; }
  void SetSelectionPointSize(int value) { Set(FValues.SelectionPointSize, value); }
  TColor SelectionLineColor() const { return FValues.SelectionLineColor; }
  void SetSelectionLineColor(TColor value) { Set(FValues.SelectionLineColor, value); }
  TPenStyle SelectionLineStyle() const { return FValues.SelectionLineStyle; }
  void SetSelectionLineStyle(TPenStyle value) { Set(FValues.SelectionLineStyle, value); }

  TColor RulersColor() const { return FValues.RulersColor; }
  void SetRulersColor(TColor value) { Set(FValues.RulersColor, value); }
  int RulersSize() const { return FValues.RulersSize; }
  void SetRulersSize(int value) { Set(FValues.RulersSize, value); }
  bool RulersShowNumbers() const { return FValues.RulersShowNumbers; }
  void SetRulersShowNumbers(bool value) { Set(FValues.RulersShowNumbers, value); }
  bool RulersVisible() const { return FValues.RulersVisible; }
  void SetRulersVisible(bool value) { Set(FValues.RulersVisible, value); }
  TZWDeRulersOrigin RulersOrigin() const { return FValues.RulersOrigin; }
  void SetRulersOrigin(TZWDeRulersOrigin value) { Set(FValues.RulersOrigin, value); }

  // The background picture reports its changes at once, even inside a batch.
  TZWDePictureProps& BackgroundPicture() { return FBackgroundPicture; }
  const TZWDePictureProps& BackgroundPicture() const { return FBackgroundPicture; }

  // Changes of these public fields are not reported.
  bool BackgroundPictureRotated = false;
  TZWDeShapePen DefaultPen;
  TZWDeShapeBrush DefaultBrush;
  TZWDeShapeFont DefaultFont;
  float DefaultFontHeight = 3;  // in millimetres
  TzelColorManagementProperties ColorManagementProperties;
  QStringList PictureSplitCustomColors;
  QStringList CustomColors;
  TZWDeGuides DesignGuides;

  // Copies all settings. Reports a change only inside a batch of the caller.
  void Assign(const TzelUserSettings& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

  void DoChanged() override;
  TzelObjectsDBEvent OnUserSettingsChanged;

 private:
  static constexpr TColor kGreen{0x008000};
  static constexpr TColor kAzure{0xFFA800};

  static void Fields(auto& self, auto field);

  struct TValues {
    TzelMeasuringUnit MeasuringUnit = TzelMeasuringUnit::zelmuMM;
    double GridSizeX = 10;
    double GridSizeY = 10;
    int GridGroupCount = 5;
    TColor GridColor = clSilver;
    TColor GridGroupColor = TColor{0xA4A0A0};
    bool SnapToGrid = false;
    bool CursorGuide = false;
    TZWDeGridType GridType = TZWDeGridType::zwgtDot;
    TColor BackgroundColor = clGray;
    TColor LabelColor = clWhite;
    TColor HottrackPointInColor = clRed;
    TColor HottrackPointOutColor = clRed;
    TColor HottrackRefPointColor = kGreen;
    int HottrackPointSize = 7;
    TColor HottrackLineColor = clNone;
    TPenStyle HottrackLineStyle = TPenStyle::psClear;
    TColor SelectionPointInColor = clWhite;
    TColor SelectionPointOutColor = kAzure;
    TColor SelectionRefPointColor = kGreen;
    int SelectionPointSize = 7;
    TColor SelectionLineColor = kAzure;
    TPenStyle SelectionLineStyle = TPenStyle::psSolid;
    TColor RulersColor = clBtnFace;
    int RulersSize = 25;
    bool RulersShowNumbers = true;
    bool RulersVisible = true;
    TZWDeRulersOrigin RulersOrigin = TZWDeRulersOrigin::zwrulOrigTopLeft;
  } FValues;
  TZWDePictureProps FBackgroundPicture;
};

}  // namespace orv
