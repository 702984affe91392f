// A node of the source tree: either a source of values, or a heading above other nodes. Nodes
// create their children when these are first requested, because there may be thousands.
#pragma once

#include <QString>
#include <optional>
#include <variant>
#include <vector>

#include "common/set.h"

namespace orv {

class TZWDeShapeBase;
class TzelDatasource;
class TzelDBConnection;
class TzelObjectsDB;
struct TzelVariableItemClass;

enum class TzelWidgetCategory {
  wdcTexts,
  wdcBarcodes,
  wdcPrompts,
  wdcCounter,
  wdcDateTime,
  wdcFormulas,
  wdcDatasources,
  wdcVariables
};
using TzelWidgetCategories = TSet<TzelWidgetCategory>;
inline constexpr auto kAllWidgetCategories = TzelWidgetCategories::FromBits(0xFF);

class TSourceNode {
 public:
  struct TRoot {
    TzelWidgetCategories Categories;
    TzelObjectsDB* Document;
    bool WithDatabases;  // if false, the category of the databases is empty
  };
  struct TDataField {
    TzelDatasource* Datasource;
    QString Name;
  };
  using TSubject = std::variant<TRoot, TzelWidgetCategory, TZWDeShapeBase*, TzelDBConnection*,
                                TzelDatasource*, TDataField, const TzelVariableItemClass*>;

  explicit TSourceNode(TSubject subject, TSourceNode* parent = nullptr)
      : FSubject(std::move(subject)), FParent(parent) {}

  // These getters return null for a node of another kind.
  TZWDeShapeBase* Widget() const { return PointerTo<TZWDeShapeBase>(); }
  TzelDatasource* Datasource() const { return PointerTo<TzelDatasource>(); }
  const TzelVariableItemClass* VariableKind() const {
    return PointerTo<const TzelVariableItemClass>();
  }
  const TDataField* Field() const { return std::get_if<TDataField>(&FSubject); }
  const TzelWidgetCategory* Category() const { return std::get_if<TzelWidgetCategory>(&FSubject); }

  TSourceNode* Parent() const { return FParent; }
  int Row() const { return static_cast<int>(this - FParent->Children().data()); }
  std::vector<TSourceNode>& Children();

  QString Caption();
  QString Hint() const;
  const char* IconName() const;

 private:
  template <typename T>
  T* PointerTo() const {
    T* const* const pointer = std::get_if<T*>(&FSubject);
    return pointer ? *pointer : nullptr;
  }
  template <typename Subjects>
  void AddChildren(const Subjects& subjects);
  void FindChildren();
  void FindMembers(TzelWidgetCategory category);

  TSubject FSubject;
  TSourceNode* FParent;
  std::optional<std::vector<TSourceNode>> FChildren;
};

// The names of the datasource's fields; empty while it is closed.
QStringList FieldNamesOf(TzelDatasource& datasource);

}  // namespace orv
