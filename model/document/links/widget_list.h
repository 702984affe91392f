// The data widgets of a document, in the order in which they came and in which printing steps them.
// The layers own them, and keep this list up to date.
#pragma once

#include <QString>
#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "drawing/shapes/shape_base.h"
#include "model/document/links/linked_widget.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TWidgetList {
 public:
  int Count() const { return static_cast<int>(FItems.size()); }
  // What takes an index throws EzelOutOfRange.
  TZWDeShapeBase& GetItem(int index) const { return FItems[Checked(index)]->WidgetShape(); }
  // Ignores a shape that is no widget or is in the list.
  void SetItem(int index, TZWDeShapeBase& shape);
  // The index, or -1 for a shape that is no widget or is in the list.
  int Add(TZWDeShapeBase& shape);
  void Delete(int index) { Delete(GetItem(index)); }
  void Delete(TZWDeShapeBase& shape);
  void Clear();

  // The last that matches, in exactly these letters. Null for none.
  TZWDeShapeBase* FindWidgetByID(uint32_t id) const;
  TZWDeShapeBase* FindWidgetByName(const QString& name) const;
  TZWDeShapeBase* FindWidgetByQuillanName(const QString& name) const;

  // The widgets of one class that pass a test: GetList<TzelCounter>(), Has<TzelText>().
  template <typename Widget, typename Test = bool (*)(const Widget&)>
  std::vector<Widget*> GetList(Test test = Any<Widget>) const {
    std::vector<Widget*> list;
    for (IzelLinkedWidget* const item : FItems) {
      auto* const widget = dynamic_cast<Widget*>(item);
      if (widget && test(*widget)) list.push_back(widget);
    }
    return list;
  }
  // The first of them, null for none.
  template <typename Widget, typename Test = bool (*)(const Widget&)>
  Widget* Find(Test test = Any<Widget>) const {
    const std::vector<Widget*> list = GetList<Widget>(test);
    return list.empty() ? nullptr : list.front();
  }
  template <typename Widget>
  bool Has() const {
    return Find<Widget>() != nullptr;
  }

  // Each widget in turn. One that throws ends the walk.
  void PrepareForPrinting();
  void ComputeNextValue(int increment, int targetQty, int remainingQty);
  void AfterPrinting();
  void Update();

 private:
  template <typename Widget>
  static bool Any(const Widget&) {
    return true;
  }
  size_t Checked(int index) const;
  template <typename Test>
  TZWDeShapeBase* FindLast(Test test) const;
  template <typename Step>
  void ForEach(Step step);

  std::vector<IzelLinkedWidget*> FItems;
  std::unordered_set<const TZWDeShapeBase*> FMembers;
  // A shortcut only: a widget may get another identifier while it is listed.
  std::unordered_map<uint32_t, TZWDeShapeBase*> FLastByID;
};

}  // namespace orv
