#include "plugins/designer/frame/surface_settings.h"

#include <QPainter>

#include "common/files/host_path.h"
#include "common/units.h"
#include "drawing/geometry/rounding.h"
#include "drawing/pictures/bitmap_rotation.h"
#include "model/document/objects_db.h"
#include "model/document/parts/recorded.h"

namespace orv {
namespace {

using enum TZWDeEditOption;
using enum TZWDeEditorOrient;
using enum TzelLayoutOrientation;

void ApplyGrid(TZWDeGridProperties& grid, const TzelUserSettings& settings) {
  grid.SetX(static_cast<float>(settings.GridSizeX()));
  grid.SetY(static_cast<float>(settings.GridSizeY()));
  grid.SetColor(settings.GridColor());
  grid.SetGroupColor(settings.GridGroupColor());
  grid.SetGroupCount(settings.GridGroupCount());
  grid.SetGridType(settings.GridType());
}

void ApplyHottrack(TZWDeSelectionProps& marks, const TzelUserSettings& settings) {
  marks.SetPointInColor(settings.HottrackPointInColor());
  marks.SetPointOutColor(settings.HottrackPointOutColor());
  marks.SetRefPointColor(settings.HottrackRefPointColor());
  marks.SetPointSize(settings.HottrackPointSize());
  marks.SetLineColor(settings.HottrackLineColor());
  marks.SetLineStyle(settings.HottrackLineStyle());
}

void ApplySelection(TZWDeSelectionProps& marks, const TzelUserSettings& settings) {
  marks.SetPointInColor(settings.SelectionPointInColor());
  marks.SetPointOutColor(settings.SelectionPointOutColor());
  marks.SetRefPointColor(settings.SelectionRefPointColor());
  marks.SetPointSize(settings.SelectionPointSize());
  marks.SetLineColor(settings.SelectionLineColor());
  marks.SetLineStyle(settings.SelectionLineStyle());
}

void ApplyRulers(TZWDeRulers& rulers, const TzelUserSettings& settings) {
  rulers.SetVisible(settings.RulersVisible());
  rulers.SetShowNumbers(settings.RulersShowNumbers());
  rulers.SetColor(settings.RulersColor());
  rulers.SetSize(settings.RulersSize());
  rulers.SetRulersOrigin(settings.RulersOrigin());
}

void TurnPicture(TZWDePictureProps& picture) {
  if (picture.Empty()) return;
  QImage image(picture.Width(), picture.Height(), QImage::Format_RGB32);
  image.fill(Qt::white);
  {
    QPainter painter(&image);
    picture.Picture().Draw(painter, image.rect());
  }
  // The rotated picture does not exist as a file, so it must be stored in the document.
  picture.SetStorePicture(true);
  picture.SetPicturePath(FromHostPath(HostPath(picture.PicturePath()).replace_extension(".bmp")));
  picture.ClearImageFileStream();
  picture.Picture().SetImage(RotateBitmap90(image, 90));
  picture.SetTransparent(true);
}

}  // namespace

void SetUpEditor(TZWDeEditor& editor) {
  editor.SetEditOptions({zwdoHottrack, zwdoCanUndo, zwdoCanSelect, zwdoMultiSelect, zwdoKeyActions,
                         zwdoMouseActions, zwdoDblClickEndsCreation, zwdoRightClickEndsCreation,
                         zwdoShowGuides});
  editor.BorderProps().SetBorder(TZWDeBorder::zwdcbFlat);
  editor.BorderProps().SetColor(clBtnFace);
  editor.Frame().SetColor(clBlack);
  editor.SetHitFuzz(4);
  editor.SelectionRect().SetLineStyle(TPenStyle::psSolid);
  editor.SetIndent(19);
  editor.SetKeyMoveSizeStep(0.1f);
  editor.Layer().Checkers().SetWidth(19);
  editor.Layer().Checkers().SetHeight(19);
  editor.Scrollbars().SetExtraButton(true);
  editor.Scrollbars().SetStyle(TZWDeScrollbarStyle::zwssOffice12);
  QFont font = editor.font();
  font.setPixelSize(11);
  editor.Rulers().SetFont(font);
  editor.Rulers().SetGuideColor(clHighlight);  // this colour is visible on light and dark rulers
  editor.setFocusPolicy(Qt::StrongFocus);
}

void ApplyUserSettings(TZWDeEditor& editor, const TzelUserSettings& settings) {
  const TSurfaceUpdate update(editor);
  editor.DefaultBrush().Assign(settings.DefaultBrush);
  editor.DefaultPen().Assign(settings.DefaultPen);
  editor.DefaultFont().Assign(settings.DefaultFont);
  ApplyGrid(editor.Grid(), settings);
  editor.Layer().SetColor(settings.LabelColor());
  editor.SetColor(settings.BackgroundColor());
  editor.PictureProps().Assign(settings.BackgroundPicture());
  ApplyHottrack(editor.Hottrack(), settings);
  ApplySelection(editor.Selection(), settings);
  ApplyRulers(editor.Rulers(), settings);
  TZWDeEditOptions options = editor.EditOptions() - zwdoSnapToGrid - zwdoShowCursorGuide;
  if (settings.SnapToGrid()) options = options + zwdoSnapToGrid;
  if (settings.CursorGuide()) options = options + zwdoShowCursorGuide;
  editor.SetEditOptions(options);
  editor.Guides().Assign(settings.DesignGuides);
}

void SetDesignSurfaceProperties(TZWDeEditor& editor, const TzelLayoutProperties& layout) {
  const TSurfaceUpdate update(editor);
  editor.SetEditorOrientation(layout.LayoutOrientation() == zelLayLandscape
                                  ? zwedtDesOrientLandscape
                                  : zwedtDesOrientPortrait);
  editor.Rulers().SetMode(layout.MeasuringUnit() == TzelMeasuringUnit::zelmuINCH
                              ? TZWDeRulerMode::zwrmInch
                              : TZWDeRulerMode::zwrmCm);
  const TRectF label = layout.OrientedLabel();
  editor.Layer().SetBounds(RoundToEven(label.Width() * CoordsPixelsPerMMConvertValue),
                           RoundToEven(label.Height() * CoordsPixelsPerMMConvertValue));
}

void TurnLabel(TZWDeEditor& editor, TzelObjectsDB& document, bool withObjects) {
  const TPointF center = document.GetBounds().Center();
  const TEditStep step(editor);
  RecordChange(*document.GetActiveLayer(), "Orientation", [&] {
    document.LayoutProperties().SetLayoutOrientation(
        editor.EditorOrientation() == zwedtDesOrientLandscape ? zelLayLandscape : zelLayPortrait);
    TurnPicture(document.UserSettings().BackgroundPicture());
    editor.PictureProps().Assign(document.UserSettings().BackgroundPicture());
  });
  if (withObjects)
    document.RotateAllObjects(-90, center, {center.y - center.x, center.x - center.y});
}

}  // namespace orv
