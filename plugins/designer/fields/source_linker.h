// Points data links to what the user chose in the source tree. A variable that the document lacks
// is kept aside until Commit, so that Cancel leaves no trace of it.
#pragma once

#include <vector>

#include "model/document/variables/variable.h"

namespace orv {

class TSourceNode;
class TzelDatalink;
class TzelObjectsDB;

class TSourceLinker {
 public:
  explicit TSourceLinker(TzelObjectsDB& document) : FDocument(document) {}

  TzelObjectsDB& Document() const { return FDocument; }

  // False when the link refuses the source, which depends on its client. A heading changes nothing.
  bool Link(TzelDatalink& link, const TSourceNode& source);
  // Adds those new variables to the document that a data link follows.
  void Commit();

 private:
  TzelCustomVariable* VariableOf(const TzelVariableItemClass& kind);

  TzelObjectsDB& FDocument;
  std::vector<std::unique_ptr<TzelCustomVariable, DestroyShape>> FNewVariables;
};

}  // namespace orv
