// Links data links to the source that the user has chosen in the source tree. If this needs a new
// variable, it is added to the document only by Commit, so that Cancel leaves the document
// unchanged.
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

  // Returns false when the link refuses the source, which depends on the link's client. A heading
  // changes nothing.
  bool Link(TzelDatalink& link, const TSourceNode& source);
  // Adds the new variables to the document, if a data link follows them.
  void Commit();

 private:
  TzelCustomVariable* VariableOf(const TzelVariableItemClass& kind);

  TzelObjectsDB& FDocument;
  std::vector<std::unique_ptr<TzelCustomVariable, DestroyShape>> FNewVariables;
};

}  // namespace orv
