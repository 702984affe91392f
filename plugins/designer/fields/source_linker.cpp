#include "plugins/designer/fields/source_linker.h"

#include "model/document/datasources/datasource.h"
#include "model/document/links/data_link.h"
#include "model/document/objects_db.h"
#include "plugins/designer/fields/source_node.h"

namespace orv {

bool TSourceLinker::Link(TzelDatalink& link, const TSourceNode& source) {
  if (source.Widget()) return link.SetVariable(source.Widget());
  if (source.VariableKind()) return link.SetVariable(VariableOf(*source.VariableKind()));
  if (const TSourceNode::TDataField* const field = source.Field()) {
    const TPartUpdate update(link);
    link.SetZelDatasource(field->Datasource);
    link.SetFieldName(field->Name);
  }
  return true;
}

TzelCustomVariable* TSourceLinker::VariableOf(const TzelVariableItemClass& kind) {
  if (TzelCustomVariable* const existing = FDocument.WidgetList().GetVariable(kind))
    return existing;
  for (const auto& variable : FNewVariables)
    if (&variable->VariableItem()->Class() == &kind) return variable.get();
  auto made = TzelVariableFactory::CreateVariable(&kind);
  return made ? FNewVariables.emplace_back(std::move(made)).get() : nullptr;
}

void TSourceLinker::Commit() {
  TZWDeLayer* const layer = FDocument.GetActiveLayer();
  for (auto& variable : std::exchange(FNewVariables, {}))
    if (layer && variable->GetClientCount() > 0) layer->Add(std::move(variable));
}

}  // namespace orv
