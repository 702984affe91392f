#include "model/objects/sources/links_of.h"

#include "base/one_of.h"
#include "model/document/datasources/datasource.h"
#include "model/document/formulas/formula.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/object/barcode.h"

namespace orv {

using enum TzelDataBehavior;

namespace {

void CollectLinks(TZWDeShapeBase& shape, std::vector<TzelDatalink*>& links) {
  if (auto* const client = dynamic_cast<IzelLinkedClient*>(&shape))
    links.push_back(client->GetDataLink());
  if (auto* const formula = dynamic_cast<TzelFormula*>(&shape)) {
    for (TzelOperandItem* const operand : formula->GetOperandDatalinkEnum())
      links.push_back(operand->GetDataLink());
  } else if (auto* const date = dynamic_cast<TzelDateTime*>(&shape)) {
    // GetDataLink creates a missing link, so GetDataBehavior is called first.
    for (TLinkedSetting* const setting : std::initializer_list<TLinkedSetting*>{
             &date->VariantLink(), &date->DayOffset(), &date->WeekOffset(), &date->MonthOffset(),
             &date->YearOffset(), &date->HourOffset(), &date->MinuteOffset(),
             &date->SecondOffset()}) {
      if (setting->GetDataBehavior() != zeldbNone) links.push_back(setting->GetDataLink());
    }
  } else if (auto* const barcode = dynamic_cast<TzelBarcode*>(&shape);
             barcode && barcode->HasDataItems()) {
    for (TzelBCConstructionItem& item : barcode->GetBCConstruction().All())
      links.push_back(item.GetDataLink());
  } else if (shape.Has(TZWDeShapeStyle::zwssIsContainer)) {
    for (const ShapePtr& member : AsContainer(shape)->Items()) CollectLinks(*member, links);
  }
}

}  // namespace

std::vector<TzelDatalink*> LinksOf(TZWDeShapeBase& shape) {
  std::vector<TzelDatalink*> links;
  CollectLinks(shape, links);
  std::erase_if(links, [](const TzelDatalink* link) {
    return !link || base::IsOneOf(link->GetDataBehavior(), zeldbNone, zeldbBarcodeWizard);
  });
  return links;
}

std::vector<TzelDatalink*> LinksOf(TzelDatasource& query) {
  std::vector<TzelDatalink*> links;
  for (TzelDBParameter& parameter : query.DBParameters().All())
    if (parameter.GetDataBehavior() != zeldbNone) links.push_back(parameter.GetDataLink());
  return links;
}

}  // namespace orv
