#include "plugins/designer/frame/object_dialogs.h"

#include "common/text/translate.h"
#include "common/ui/keyboard.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/formulas/formula.h"
#include "model/document/groups/pack.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {
namespace {

template <typename T>
bool Is(const TZWDeShapeBase& shape) {
  return dynamic_cast<const T*>(&shape) != nullptr;
}

TZWDeShapeBase& WidgetOrSelf(TZWDeShapeBase& shape) {
  auto* const client = dynamic_cast<IzelLinkedClient*>(&shape);
  const TzelDatalink* const link = client ? client->GetDataLink() : nullptr;
  return link && link->Variable() ? *link->Variable() : shape;
}

}  // namespace

std::optional<TSDPageSelect> PageOf(const TZWDeShapeBase& shape) {
  using enum TSDPageSelect;
  if (Is<TzelText>(shape)) return sdpsText;
  if (Is<TzelBarcode>(shape)) return sdpsBarcode;
  if (Is<TzelPicture>(shape)) return sdpsImage;
  if (Is<TzelPrintableObject>(shape)) return sdpsBrushPen;
  if (Is<TzelDateTime>(shape)) return sdpsDateTime;
  if (Is<TzelCounter>(shape)) return sdpsCounter;
  if (Is<TzelPrompt>(shape)) return sdpsPrompt;
  if (Is<TzelFormula>(shape)) return sdpsFormula;
  if (Is<TzelPackPackage>(shape)) return sdpsGeneral;
  return std::nullopt;
}

void CheckBarcode(QWidget& parent, const TZWDeShapeBase& barcode) {
  const auto warn = [&](const QString& text) {
    ShowTaskDialog(&parent,
                   {.Title = Tr("Warning"), .Content = text, .Icon = QMessageBox::Warning});
  };
  if (barcode.GetBounds().IsEmpty())
    return warn(Tr("OOPS, barcode could not be generated...\nCan you check parameters and value?"));
  const QString number = CorrectedNumber(static_cast<const TzelBarcode&>(barcode));
  if (!number.isEmpty())
    warn(
        Tr("The check digit of %1 is wrong. The barcode holds %2.").arg(barcode.GetText(), number));
}

void EditAtPage(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase& shape,
                TSDPageSelect page, bool forcePage) {
  const TShapeDlgResult result =
      ShowShapeDlg(&editor, editor, document, &shape, page, TzelLayoutObject::zelText, forcePage);
  if (result.IsOK() && result.Object && Is<TzelBarcode>(*result.Object))
    CheckBarcode(editor, *result.Object);
}

void DoEdit(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase* shape) {
  if (!shape) return;
  TZWDeShapeBase& edited = TzelUtils::IsShiftPressed() ? WidgetOrSelf(*shape) : *shape;
  const QString className = QString::fromLatin1(edited.ClassName());
  if (const auto ownEditor = TZWDeRegister::FindShapeEditor(className)) {
    ownEditor(editor, edited);
  } else if (const auto page = PageOf(edited)) {
    EditAtPage(editor, document, edited, *page);
  }
}

}  // namespace orv
