#include "export/label/label_translator.h"

#include "export/barcodes/barcode_field.h"
#include "export/fields/widget_fields.h"
#include "export/formulas/formula_field.h"
#include "export/formulas/operations.h"
#include "export/label/header.h"
#include "export/label/object_list.h"
#include "export/objects/graphic_fields.h"
#include "export/pictures/rendering.h"
#include "model/document/formulas/formula.h"
#include "model/document/prompts/prompt.h"
#include "model/document/variables/variable.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/ellipse.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/lines/poly_line.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/sources/links_of.h"
#include "model/objects/text/text.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"

namespace orv {
namespace {

// Returns whether the printer draws the picture itself. Newer printers do so for the pictures of
// some plug-ins.
bool IsPrintedByPrinter(const TQLHelper& helper, const TzelPicture& picture) {
  const auto* const services = Service<IZelPrinterPrintedPictureServices>();
  if (!services || helper.CPUType < 8) return false;
  const QString name = services->GetPrintedPictureName();
  return !name.isEmpty() && name.compare(picture.Name(), Qt::CaseInsensitive) == 0;
}

// Returns whether the object shows a counter that is not sent to the printer, so that the computer
// has to count. A formula treats a hidden counter as a constant.
bool ShowsUnsentCounter(TQLHelper& helper, TZWDeShapeBase& shape) {
  auto* const formula = dynamic_cast<TzelFormula*>(&shape);
  if (formula && FindUntranslatable(*formula)) return helper.Origins.Has(shape, TOrigin::Counter);
  return std::ranges::any_of(LinksOf(shape), [&](const TzelDatalink* link) {
    const TZWDeShapeBase* const source = link->Variable();
    return source && !helper.SentObjects.contains(source) &&
           helper.Origins.Has(*link, TOrigin::Counter) && (source->Visible() || !formula);
  });
}

}  // namespace

TLabelTranslator::TLabelTranslator(TQLHelper& helper, TExportSettings settings)
    : FHelper(helper), FSettings(std::move(settings)) {}

void TLabelTranslator::TranslateToPrintJob() {
  if (FHelper.CompleteQDef()) {
    handleLabelSettings(FHelper, FSettings.DriverVersion, FSettings.GenerateReset);
  } else if (FHelper.Qty.OutputMode != TzelOutputMode::Print) {
    FHelper.AddComment("RPL -> This is a replace sample");
  }
  FHelper.Builder().SetMark(TMark::EndHeaderIndex);
  FImages.EraseReplaced();
  FHelper.CompleteQDef() ? PrepareObjects() : FCovers.FindFurther();
  FQueries.Reset();
  for (const TTranslate& translate : FTranslators) translate();
  FImages.GetBitmapQuillan();
  FHelper.InsertComments();
}

void TLabelTranslator::PrepareObjects() {
  TQuillanObjectList objects = CollectObjects(FHelper);
  for (const TQuillanObject& object : objects) {
    auto* const text = dynamic_cast<TzelText*>(object.Shape);
    if (text && text->Visible()) FFonts.CheckForFonts(*text);
  }
  FCovers.Find(PaintedShapes(objects));
  SortShapes(objects);
  for (const TQuillanObject& object : objects) {
    if (object.Source) {
      FTranslators.emplace_back([this, source = object.Source] { FQueries.toQuillan(*source); });
    } else if (TTranslate translate = TranslatorOf(*object.Shape, object.ColorLayer)) {
      FTranslators.push_back(std::move(translate));
      FHelper.SentObjects.insert(object.Shape);
    }
  }
  for (const TQuillanObject& object : objects) {
    if (FHelper.SentObjects.contains(object.Shape) && ShowsUnsentCounter(FHelper, *object.Shape))
      FHelper.CountByComputer(*object.Shape);
  }
}

TLabelTranslator::TTranslate TLabelTranslator::TranslatorOf(TZWDeShapeBase& shape,
                                                            bool colorLayer) {
  if (!shape.Visible()) return {};
  if (auto* const text = dynamic_cast<TzelText*>(&shape))
    return [=, this] { FTexts.toQuillan(*text, colorLayer); };
  if (auto* const barcode = dynamic_cast<TzelBarcode*>(&shape);
      barcode && !TQBarcode::NeedsToBeGraphic(*barcode) && !ReachesOtherHead(FHelper, *barcode)) {
    if (!TQBarcode::CheckBCAvailability(FHelper, *barcode)) return {};
    if (!FHelper.IsCovered(*barcode))
      return [=, this] { FBarcodes.toQuillan(*barcode, colorLayer); };
    FHelper.OneInkPictures.insert(barcode);
  }
  if (auto* const package = dynamic_cast<TzelPackage*>(&shape))
    return [=, this] { FImages.toQuillan2(*package, colorLayer); };
  if (auto* const block = dynamic_cast<TzelRuvo*>(&shape))
    return [=, this] { handleRuvo(FHelper, *block); };
  if (auto* const picture = dynamic_cast<TzelPicture*>(&shape)) {
    if (IsPrintedByPrinter(FHelper, *picture)) return {};
    return [=, this] { FImages.toQuillan(*picture, colorLayer); };
  }
  if (auto* const object = dynamic_cast<TzelPrintableObject*>(&shape))
    return TranslatorOfOutline(*object, colorLayer);
  return TranslatorOfWidget(shape);
}

TLabelTranslator::TTranslate TLabelTranslator::TranslatorOfOutline(TzelPrintableObject& object,
                                                                   bool colorLayer) {
  if (object.GetInvisible()) return {};
  if (ReachesOtherHead(FHelper, object))
    return [=, this, &object] { FImages.toQuillan(object, colorLayer); };
  if (auto* const rectangle = dynamic_cast<TzelRectangle*>(&object))
    return [=, this] { TQGFRectangle::toQuillan(FHelper, FImages, *rectangle, colorLayer); };
  if (auto* const ellipse = dynamic_cast<TzelCustomEllipse*>(&object))
    return [=, this] { TQGFCircle::toQuillan(FHelper, FImages, *ellipse, colorLayer); };
  if (auto* const line = dynamic_cast<TzelCustomPolyLine*>(&object))
    return [=, this] { TQGFLine::toQuillan(FHelper, FImages, *line, colorLayer); };
  return {};
}

TLabelTranslator::TTranslate TLabelTranslator::TranslatorOfWidget(TZWDeShapeBase& shape) {
  if (TzelPrompt* const prompt = AsDevicePrompt(&shape))
    return [=, this] { TQLPrompt::toQuillan(FHelper, *prompt); };
  if (auto* const counter = dynamic_cast<TzelCounter*>(&shape))
    return [=, this] { TQLCounterField::toQuillan(FHelper, *counter); };
  if (auto* const date = dynamic_cast<TzelDateTime*>(&shape))
    return [=, this] { TQLDateTimeField::toQuillan(FHelper, *date); };
  if (auto* const formula = dynamic_cast<TzelFormula*>(&shape))
    return [=, this] { TQLFormulaField::toQuillan(FHelper, *formula); };
  if (auto* const variable = dynamic_cast<TzelCustomVariable*>(&shape))
    return [=, this] { TQLVariableField::toQuillan(FHelper, *variable); };
  return {};
}

}  // namespace orv
