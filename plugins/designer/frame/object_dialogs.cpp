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

void CheckBarcode(QWidget& parent, TZWDeShapeBase& shape) {
  const auto warn = [&](const QString& text) {
    ShowTaskDialog(&parent,
                   {.Title = Tr("Warning"), .Content = text, .Icon = QMessageBox::Warning});
  };
  auto& barcode = static_cast<TzelBarcode&>(shape);
  if (barcode.GetBounds().IsEmpty())
    return warn(Tr("OOPS, barcode could not be generated...\nCan you check parameters and value?"));
  if (const QString number = CorrectedNumber(barcode); !number.isEmpty())
    warn(
        Tr("The check digit of %1 is wrong. The barcode holds %2.").arg(barcode.GetText(), number));
  if (const QString ean = EANTakenForGtin(barcode); !ean.isEmpty())
    warn(Tr("%1 looks like an EAN-13 with its check digit. The barcode adds another one, which "
            "gives the number of another article. Put a 0 in front of the EAN. For linked data, a "
            "formula does that.")
             .arg(ean));
}

void CheckText(QWidget& parent, const TzelText& text) {
  const QString missing = text.MissingCharacters();
  if (missing.isEmpty()) return;
  ShowTaskDialog(&parent, {.Title = Tr("Warning"),
                           .Content = Tr("The font %1 lacks these characters: %2\nThey would be "
                                         "printed as empty boxes. Choose another font.")
                                          .arg(text.Font().Name(), missing),
                           .Icon = QMessageBox::Warning});
}

void EditAtPage(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase& shape,
                TSDPageSelect page, bool forcePage) {
  const TShapeDlgResult result =
      ShowShapeDlg(&editor, editor, document, &shape, page, TzelLayoutObject::zelText, forcePage);
  if (!result.IsOK() || !result.Object) return;
  if (Is<TzelBarcode>(*result.Object)) CheckBarcode(editor, *result.Object);
  if (const auto* const text = dynamic_cast<const TzelText*>(result.Object))
    CheckText(editor, *text);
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
