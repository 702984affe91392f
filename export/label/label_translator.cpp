#include "export/label/label_translator.h"

#include "export/barcodes/barcode_field.h"
#include "export/fields/references.h"
#include "export/fields/widget_fields.h"
#include "export/formulas/formula_field.h"
#include "export/formulas/operations.h"
#include "export/label/header.h"
#include "export/label/object_list.h"
#include "export/label/written_counters.h"
#include "export/objects/graphic_fields.h"
#include "export/pictures/inks.h"
#include "export/pictures/rendering.h"
#include "model/document/formulas/formula.h"
#include "model/document/objects_db.h"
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
  FHelper.PlainFormulas.clear();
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
  const std::vector<TZWDeShapeBase*> painted = PaintedShapes(objects);
  FCovers.Find(painted);
  SortShapes(objects);
  SelectTranslators(objects);
  if (MixesNumbers(objects, painted)) {
    FHelper.FillUpCounters();
    // The texts have grown.
    FCovers.Find(painted);
    SelectTranslators(objects);
  }
  for (const TQuillanObject& object : objects) {
    if (!FHelper.SentObjects.contains(object.Shape)) continue;
    if (ShowsUnsentCounter(FHelper, *object.Shape)) FHelper.CountByComputer(*object.Shape);
    if (FHelper.Origins.Has(*object.Shape, TOrigin::CountedRecord))
      FHelper.LookUpByComputer(*object.Shape);
  }
}

void TLabelTranslator::SelectTranslators(const TQuillanObjectList& objects) {
  FTranslators.clear();
  for (const TQuillanObject& object : objects) {
    if (object.Source) {
      FTranslators.emplace_back([this, source = object.Source] { FQueries.toQuillan(*source); });
    } else if (TTranslate translate = TranslatorOf(*object.Shape, object.ColorLayer)) {
      FTranslators.push_back(std::move(translate));
      FHelper.SentObjects.insert(object.Shape);
    }
  }
}

// Finds the counters that the printer writes with leading zeros. Returns whether the computer shows
// one of them too: in a picture, or in the box of a negative text, which gets its width here.
bool TLabelTranslator::MixesNumbers(const TQuillanObjectList& objects,
                                    const std::vector<TZWDeShapeBase*>& painted) {
  if (FHelper.Qty.Preview || !FHelper.Label.WidgetList().HasCounter()) return false;
  const std::unordered_set<const TZWDeShapeBase*> visible(painted.begin(), painted.end());
  std::vector<TZWDeShapeBase*> drawn;
  std::vector<TZWDeShapeBase*> shown;
  for (const TQuillanObject& object : objects) {
    if (!visible.contains(object.Shape)) continue;
    TZWDeShapeBase& shape = *object.Shape;
    const auto* const text = dynamic_cast<const TzelText*>(&shape);
    const bool isPicture = BecomesPicture(shape);
    if (isPicture) {
      FHelper.GraphicObjects.insert(&shape);
    } else if (InvisibleMark(FHelper, shape, InkColor(shape)).isEmpty()) {
      drawn.push_back(&shape);
    }
    if (isPicture || (text && text->Negative())) shown.push_back(&shape);
  }
  FHelper.WrittenCounters = FindWrittenCounters(FHelper, drawn);
  // Each object is asked again when it is translated.
  FHelper.GraphicObjects.clear();
  // What a text covers is left out below it, so its letters can be seen there.
  for (const auto& [object, covers] : FHelper.CoveredObjects)
    shown.insert(shown.end(), covers.begin(), covers.end());
  return std::ranges::any_of(shown,
                             [this](auto* shape) { return FHelper.ShowsWrittenCounter(*shape); });
}

bool TLabelTranslator::BecomesPicture(TZWDeShapeBase& shape) {
  if (auto* const text = dynamic_cast<TzelText*>(&shape)) return FTexts.NeedsToBeGraphic(*text);
  // Barcodes that would outgrow their place are not found here, but they show no counters.
  if (auto* const barcode = dynamic_cast<TzelBarcode*>(&shape))
    return TQBarcode::NeedsToBeGraphic(*barcode) || ReachesOtherHead(FHelper, *barcode) ||
           FHelper.IsCovered(*barcode);
  return dynamic_cast<const TzelPackage*>(&shape);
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
