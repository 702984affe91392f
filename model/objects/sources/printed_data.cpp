#include "model/objects/sources/printed_data.h"

#include <unordered_set>

#include "common/text/translate.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/document/printed_shapes.h"
#include "model/document/prompts/prompt.h"
#include "model/document/roots/drawn_object.h"
#include "model/objects/sources/links_of.h"

namespace orv {
namespace {

class TPrintedFields {
 public:
  explicit TPrintedFields(TzelObjectsDB& label) {
    for (TZWDeShapeBase* const shape : PrintedShapes(label))
      if (dynamic_cast<const TDrawnObject*>(shape)) Follow(*shape);
  }

  std::vector<TzelDatalink*> Links;

 private:
  void Follow(TZWDeShapeBase& shape) {
    if (!FKnown.insert(&shape).second) return;
    for (TzelDatalink* const link : LinksOf(shape)) Follow(*link);
  }

  void Follow(TzelDatalink& link) {
    if (link.Variable()) return Follow(*link.Variable());
    auto* const source = dynamic_cast<TzelDatasource*>(link.zelDatasource());
    if (!source) return;
    Links.push_back(&link);
    if (!FKnown.insert(source).second) return;
    for (TzelDatalink* const parameter : LinksOf(*source)) Follow(*parameter);
  }

  std::unordered_set<const void*> FKnown;
};

QString NameOf(const TzelDatalink& link) {
  if (link.GetShapeOwner()) return link.GetShapeOwner()->Name();
  const auto* const parameter = dynamic_cast<const TzelDBParameter*>(&link.Client());
  return parameter ? parameter->Name : QString();
}

bool HasLinkTo(const IzelDatasource* source, const std::vector<TzelDatalink*>& links) {
  return std::ranges::find(links, source, &TzelDatalink::zelDatasource) != links.end();
}

}  // namespace

std::vector<TzelDatalink*> PrintedFields(TzelObjectsDB& label) {
  return TPrintedFields(label).Links;
}

std::vector<TzelDatasource*> PrintedSources(TzelObjectsDB& label) {
  std::vector<TzelDatasource*> sources;
  for (const TzelDatalink* const link : PrintedFields(label)) {
    auto* const source = static_cast<TzelDatasource*>(link->zelDatasource());
    if (std::ranges::find(sources, source) == sources.end()) sources.push_back(source);
  }
  return sources;
}

bool IsPrinted(const IzelDatasource& source, TzelObjectsDB& label) {
  return HasLinkTo(&source, PrintedFields(label));
}

std::vector<TMissingColumn> MissingColumns(TzelObjectsDB& label) {
  std::vector<TMissingColumn> missing;
  const auto want = [&](TDataSet& records, const QString& column, const QString& object) {
    if (!records.Active() || column.isEmpty() || records.FindField(column)) return;
    const TMissingColumn found{column, object};
    if (std::ranges::find(missing, found) == missing.end()) missing.push_back(found);
  };
  const std::vector<TzelDatalink*> links = PrintedFields(label);
  for (const TzelDatalink* const link : links) {
    if (!link->GetField())
      want(*link->zelDatasource()->GetDatasource().DataSet(), link->GetFieldName(), NameOf(*link));
  }
  for (TzelPrompt* const prompt : label.WidgetList().GetPromptList()) {
    TzelLookupDatalink& lookup = prompt->GetLookupDataLink();
    if (HasLinkTo(lookup.zelDatasource(), links))
      want(*lookup.zelDatasource()->GetDatasource().DataSet(), lookup.KeyField(), prompt->Name());
  }
  if (const TzelDBConnection* const connection = label.GetDBConnections().GetActiveConnection())
    want(*connection->GetActiveDataset(), connection->QtyFieldName(), Tr("Qty Field"));
  return missing;
}

}  // namespace orv
