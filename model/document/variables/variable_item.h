// A kind of variable, which a plug-in supplies: the printer's name, the date of the job.
//
//   class TUserName : public TzelVariableItem {
//     using TzelVariableItem::TzelVariableItem;
//     QString GetResult() const override;
//   };
//   constexpr TzelVariableItemClass kUserName{"TUserName", MakeVariableItem<TUserName>};
#pragma once

#include <memory>

#include "model/document/operations/operation.h"

namespace orv {

class TzelVariableItem;

// Describes a kind of variable, with the name under which documents store it.
struct TzelVariableItemClass {
  const char* Name;
  std::unique_ptr<TzelVariableItem> (*Create)(const TzelVariableItemClass&, TPartOwner widget);
  TzelFormulaResultType ResultType = TzelFormulaResultType::zelfrUnknown;
};

template <typename T>
std::unique_ptr<TzelVariableItem> MakeVariableItem(const TzelVariableItemClass& kind,
                                                   TPartOwner widget) {
  return std::make_unique<T>(kind, widget);
}

class ZELOBJECTSDB_EXPORT TzelVariableItem : public TzelPersistent {
 public:
  TzelVariableItem(const TzelVariableItemClass& kind, TPartOwner widget)
      : TzelPersistent(widget), FClass(kind) {}

  const TzelVariableItemClass& Class() const { return FClass; }
  TzelFormulaResultType ResultType() const { return FClass.ResultType; }
  // The name under which the kind is registered.
  QString Name() const;
  QString Description() const;
  QString Category() const;

  virtual QString GetResult() const { return {}; }

 private:
  const TzelVariableItemClass& FClass;
};

}  // namespace orv
