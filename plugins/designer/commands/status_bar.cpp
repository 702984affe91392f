#include "plugins/designer/commands/status_bar.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QSlider>
#include <QStatusBar>
#include <QToolButton>

#include "common/text/translate.h"
#include "model/objects/lines/curve.h"
#include "model/objects/lines/polygon.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/text/text.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/commands/menus.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// The slider's scale is logarithmic. On a linear one, all common zoom levels would be within the
// first few pixels.
constexpr double kStepsToDouble = 20;

int PositionOf(int zoom) {
  return qRound(kStepsToDouble * std::log2(double(zoom) / kMinZoom));
}

int ZoomAt(int position) {
  return qRound(kMinZoom * std::exp2(position / kStepsToDouble));
}

QToolButton* AddButton(QBoxLayout& row) {
  auto* const button = new QToolButton;
  button->setAutoRaise(true);
  button->setFocusPolicy(Qt::NoFocus);
  row.addWidget(button);
  return button;
}

QBoxLayout& NewRowOfButtons(const TDesignerActions& actions,
                            std::initializer_list<const char*> names) {
  auto* const row = new QHBoxLayout(new QWidget);
  row->setContentsMargins({});
  row->setSpacing(1);
  row->parentWidget()->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Preferred);
  for (const char* const name : names) AddButton(*row)->setDefaultAction(actions[name]);
  return *row;
}

// Returns an instruction for the selected tool, or an empty text if no tool is selected.
QString InstructionFor(const TDesignerState& s) {
  using enum TZWDeEditState;
  if (!s.Editor) return {};
  const TZWDeEditState state = s.Editor->EditState();
  if (state == zwesZoomRect) return Tr("Drag a rectangle around what you want to see.");
  if (state == zwesAddPoint) return Tr("Click on the selected line to add a point to it.");
  if (state == zwesRemovePoint) return Tr("Click on a point of the selected line to remove it.");
  const TZWDeShapeClass* const tool = s.Editor->NewShapeClass();
  if (!tool) return {};
  const TZWDeLayer* const layer = s.Editor->GetActiveLayer();
  if (layer && (!layer->Visible() || layer->Locked()))
    return Tr("The active layer is hidden or locked. Choose another in the layers window.");
  const TObjectInserter& inserter = s.Frame->Inserter();
  if (tool == &TzelText::kClass || tool == &TzelRuvo::kClass || inserter.IsInsertingBarcode())
    return Tr("Click on the label to place the object.");
  if (tool == &TzelFreeLine::kClass) return Tr("Hold the mouse button down and draw.");
  const bool isLine = tool == &TzelPolyLine::kClass;
  if (isLine && !inserter.RepeatCmd)
    return Tr("Drag from one end to the other. Hold Ctrl for a slanted line.");
  if (isLine || tool == &TzelPolygon::kClass || tool == &TzelPolyBezier::kClass)
    return Tr("Click each point, and double-click the last. Hold Ctrl for slanted lines.");
  return Tr("Drag from one corner of the object to the other.");
}

QLabel* NewInstruction(const TDesignerActions& actions) {
  auto* const label = new QLabel;
  label->setObjectName("lblInstruction");
  label->setIndent(12);
  label->setForegroundRole(QPalette::Link);
  label->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
  QObject::connect(&actions, &TDesignerActions::Refreshed, label,
                   [label](const TDesignerState& s) { label->setText(InstructionFor(s)); });
  return label;
}

void AddZoomControls(QBoxLayout& row, const TDesignerActions& actions) {
  QToolButton* const value = AddButton(row);
  value->setObjectName("btnZoomInfo");
  value->setFixedWidth(value->fontMetrics().horizontalAdvance(u"3200 %"_s) + 24);
  value->setMenu(MakeZoomMenu(actions));
  value->setPopupMode(QToolButton::InstantPopup);
  SetHint(*value, N_("Zoom factor"), N_("Click on the button to select a zoom factor"));

  auto* const slider = new QSlider(Qt::Horizontal);
  slider->setObjectName("trkZoom");
  slider->setRange(0, PositionOf(kMaxZoom));
  slider->setFixedWidth(150);
  slider->setFocusPolicy(Qt::NoFocus);
  SetHint(*slider, "", N_("Move the slider to change the zoom factor"));
  row.addWidget(slider);

  TfrmDesMain& window = actions.Window();
  QObject::connect(slider, &QSlider::valueChanged, &window, [&window](int position) {
    if (window.ActiveFrame()) window.ActiveFrame()->SetZoom(ZoomAt(position));
  });
  QObject::connect(&actions, &TDesignerActions::Refreshed, slider, [=](const TDesignerState& s) {
    const int zoom = s.Editor ? s.Editor->Zoom() : 100;
    const QSignalBlocker quiet(slider);
    if (ZoomAt(slider->value()) != zoom) slider->setValue(PositionOf(zoom));
    value->setText(u"%1 %"_s.arg(zoom));
  });
}

}  // namespace

void FillStatusBar(QStatusBar& bar, const TDesignerActions& actions) {
  bar.setSizeGripEnabled(false);
  bar.setContentsMargins(0, 0, 8, 0);
  auto* const position = new QLabel;
  position->setObjectName("lblCursor");
  position->setIndent(6);
  position->setFixedWidth(bar.fontMetrics().horizontalAdvance(u"x:-9999.99, y:-9999.99"_s));
  QObject::connect(&actions.Window(), &TfrmDesMain::CursorMoved, position, [position](QPointF p) {
    position->setText(u"x:%L1, y:%L2"_s.arg(p.x(), 0, 'f', 2).arg(p.y(), 0, 'f', 2));
  });
  bar.addWidget(position);
  bar.addWidget(NewRowOfButtons(actions, {"actGridTypeDot", "actGridTypeLine", "actSnapToGrid",
                                          "actCursorGuide", "actRepeatCmd"})
                    .parentWidget());
  bar.addWidget(NewInstruction(actions), 1);
  QBoxLayout& zoom = NewRowOfButtons(
      actions, {"actPageWidth", "actWholePage", "actAutomaticResize", "actRectangleZoom"});
  AddZoomControls(zoom, actions);
  bar.addPermanentWidget(zoom.parentWidget());
}

}  // namespace orv
