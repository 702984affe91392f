#include "plugins/designer/properties/show_shape_dialog.h"

#include <QPointer>

#include "model/document/formulas/formula.h"
#include "model/document/groups/pack.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/lines/polygon.h"
#include "model/objects/text/text.h"
#include "plugins/designer/base/designer_context.h"
#include "plugins/designer/properties/shape_dialog.h"

namespace orv {
namespace {

// The dialog's titles for the kinds of objects. The first one that fits is used.
constexpr struct {
  bool (*Fits)(const TZWDeShapeBase&);
  const char* Title;
} kKinds[] = {{IsOneOf<TzelText>, N_("Text properties")},
              {IsOneOf<TzelBarcode>, N_("Barcode properties")},
              {IsOneOf<TzelPicture>, N_("Picture properties")},
              {IsOneOf<TzelRectangle>, N_("Rectangle properties")},
              {IsOneOf<TzelArc>, N_("Arc properties")},
              {IsOneOf<TzelPolygon>, N_("Polygon properties")},
              {IsOneOf<TzelCustomPolyLine>, N_("Polyline properties")},
              {IsOneOf<TzelEllipse>, N_("Ellipse properties")},
              {IsOneOf<TzelCircle>, N_("Circle properties")},
              {IsOneOf<TzelDateTime>, N_("Datetime properties")},
              {IsOneOf<TzelCounter>, N_("Counter properties")},
              {IsOneOf<TzelPrompt>, N_("Prompt properties")},
              {IsOneOf<TzelFormula>, N_("Formula properties")},
              {IsOneOf<TzelPackPackage>, N_("Pack properties")}};

// Returns null for an object without properties pages.
const char* TitleOf(const TZWDeShapeBase& object) {
  for (const auto& kind : kKinds)
    if (kind.Fits(object)) return kind.Title;
  return nullptr;
}

QString CaptionFor(const TZWDeShapeBase& object, const QString& name) {
  if (!name.isEmpty())
    return QString::asprintf(gettext("%s: editing %s"), gettext(TitleOf(object)),
                             qUtf8Printable(name));
  if (!IsOneOf<TzelLinkedWidget>(object)) return Tr(TitleOf(object));
  return QString::asprintf(gettext("%s variable properties"), qUtf8Printable(KindName(object)));
}

ShapePtr MakeNewObject(TzelLayoutObject kind) {
  using enum TzelLayoutObject;
  switch (kind) {
    case zelCounter:
      return TzelCounter::kClass.Create();
    case zelDateTime:
      return TzelDateTime::kClass.Create();
    case zelPrompt:
      return TzelPrompt::kClass.Create();
    case zelFormula:
      return TzelFormula::kClass.Create();
    case zelBarCode:
      return TzelRegisterBarcode::GetEnumerator().front().BCShapeClass->Create();
    default:
      return nullptr;
  }
}

TfrmShapePropDlg& DialogFor(QWidget* parent) {
  static QPointer<TfrmShapePropDlg> dialog;
  // Creates a new dialog if the designer has moved to another window, because a dialog belongs to
  // one window.
  if (dialog && !dialog->isVisible() &&
      dialog->parentWidget() != (parent ? parent->window() : nullptr))
    delete dialog;
  if (!dialog) dialog = new TfrmShapePropDlg(parent);
  dialog->GetjvFormStorage().AppStorage = DesignerContext().IniFileStorage;
  return *dialog;
}

}  // namespace

TShapeDlgResult ShowShapeDlg(QWidget* parent, TZWDeEditor& editor, TzelObjectsDB& document,
                             TZWDeShapeBase* object, TSDPageSelect page,
                             TzelLayoutObject newObjectType, bool forcePage) {
  ShapePtr made = object ? nullptr : MakeNewObject(newObjectType);
  TZWDeShapeBase* const edited = object ? object : made.get();
  if (!edited || !TitleOf(*edited)) return {.Object = object};
  TfrmShapePropDlg& dialog = DialogFor(parent);
  if (dialog.isVisible()) return {TModalResult::mrClose, object};

  // If no barcode is being edited, the user can only look at the symbologies.
  const bool isPreview = made && IsOneOf<TzelBarcode>(*made);
  dialog.setWindowTitle(CaptionFor(*edited, isPreview ? Tr("new barcode") : edited->Name()));
  TEditSession session(editor, document, *edited);
  const bool isWidget = IsOneOf<TzelLinkedWidget>(*edited);
  const TModalResult result =
      dialog.Edit(session, isWidget ? TSDPageSelect::sdpsVariable : page, forcePage,
                  isPreview ? std::optional(TDialogPage::Barcode) : std::nullopt);
  if (!made)
    return {result, session.Object, session.BarCodeRecreated, std::move(session.Replacement)};
  if (isPreview || result != TModalResult::mrOk) return {result};
  return {result, edited, false, std::move(made)};
}

}  // namespace orv
