// The data widgets of a document, in the order in which they were added. Printing calculates them
// in this order. The layers own the widgets and update this list.
#pragma once

#include <QString>
#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "drawing/shapes/shape_base.h"
#include "model/document/links/linked_widget.h"

namespace orv {

class TzelBarcode;
class TzelCounter;
class TzelCustomVariable;
class TzelDateTime;
class TzelFormula;
class TzelPrompt;
class TzelText;

class ZELOBJECTSDB_EXPORT TWidgetList {
 public:
  int Count() const { return static_cast<int>(FItems.size()); }
  // All functions with an index throw EzelOutOfRange.
  TZWDeShapeBase& GetItem(int index) const { return FItems[Checked(index)]->WidgetShape(); }
  // Replaces a widget. Ignores a shape that is no widget or is in the list already.
  void SetItem(int index, TZWDeShapeBase& shape);
  // Returns the new index, or -1 for a shape that is no widget or is in the list already.
  int Add(TZWDeShapeBase& shape);
  void Delete(int index) { Delete(GetItem(index)); }
  void Delete(TZWDeShapeBase& shape);
  void Clear();

  // The last widget with this identifier, null for none.
  TZWDeShapeBase* FindWidgetByID(uint32_t id) const;
  // The last widget with exactly this name, null for none.
  TZWDeShapeBase* FindWidgetByName(const QString& name) const;
  // The last widget with exactly this export name, null for none.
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
  // The first widget of one class that passes a test, null for none.
  template <typename Widget, typename Test = bool (*)(const Widget&)>
  Widget* Find(Test test = Any<Widget>) const {
    for (IzelLinkedWidget* const item : FItems) {
      auto* const widget = dynamic_cast<Widget*>(item);
      if (widget && test(*widget)) return widget;
    }
    return nullptr;
  }
  template <typename Widget>
  bool Has() const {
    return Find<Widget>() != nullptr;
  }

  // Shorter versions of the functions above. They are templates, because the headers of the widgets
  // include this one. A caller must include the class that it uses.
  // clang-format off
  template <typename T = TzelCounter> auto GetCounterList() const { return GetList<T>(); }
  template <typename T = TzelDateTime> auto GetDateTimeList() const { return GetList<T>(); }
  template <typename T = TzelFormula> auto GetFormulasList() const { return GetList<T>(); }
  template <typename T = TzelText> auto GetTextList() const { return GetList<T>(); }
  template <typename T = TzelBarcode> auto GetBCList() const { return GetList<T>(); }
  template <typename T = TzelCustomVariable> auto GetVariableList() const { return GetList<T>(); }
  template <typename T = TzelCounter> bool HasCounter() const { return Has<T>(); }
  template <typename T = TzelDateTime> bool HasDateTime() const { return Has<T>(); }
  template <typename T = TzelFormula> bool HasFormulas() const { return Has<T>(); }
  template <typename T = TzelText> bool HasText() const { return Has<T>(); }
  template <typename T = TzelBarcode> bool HasBC() const { return Has<T>(); }

  // Only HasPrompt includes inactive prompts. The device prompts are asked by the printer, and
  // those of the form by the computer.
  template <typename T = TzelPrompt> bool HasPrompt() const { return Has<T>(); }
  template <typename T = TzelPrompt> auto GetPromptList() const { return GetList<T>(IsActive<T>); }
  template <typename T = TzelPrompt>
  auto GetDevicePromptList() const { return GetList<T>(IsAskedBy<T, true>); }
  template <typename T = TzelPrompt>
  auto GetFormularPromptList() const { return GetList<T>(IsAskedBy<T, false>); }
  template <typename T = TzelPrompt>
  bool HasDevicePrompt() const { return Find<T>(IsAskedBy<T, true>); }
  template <typename T = TzelPrompt>
  bool HasFormularPrompt() const { return Find<T>(IsAskedBy<T, false>); }
  // clang-format on

  // The first formula with a step of this class of operation, null for none.
  template <typename T = TzelFormula>
  T* FindFormulaOperation(const auto& operationClass) const {
    return Find<T>([&](T& formula) { return formula.FindOperation(operationClass) != nullptr; });
  }
  // The first variable of this kind, null for none.
  template <typename T = TzelCustomVariable>
  T* GetVariable(const auto& kind) const {
    return Find<T>([&](const T& variable) {
      return variable.VariableItem() && &variable.VariableItem()->Class() == &kind;
    });
  }

  // The next functions call the function of the same name of each widget in turn, until one throws.
  void PrepareForPrinting();
  void ComputeNextValue(int increment, int targetQty, int remainingQty);
  void AfterPrinting();
  void Update();

 private:
  template <typename Widget>
  static bool Any(const Widget&) {
    return true;
  }
  template <typename Prompt>
  static bool IsActive(const Prompt& prompt) {
    return prompt.Active();
  }
  template <typename Prompt, bool kDevice>
  static bool IsAskedBy(const Prompt& prompt) {
    const auto use = prompt.PromptUse();
    return prompt.Active() && (use == decltype(use)::zelpuStandAlone) == kDevice;
  }
  size_t Checked(int index) const;
  template <typename Test>
  TZWDeShapeBase* FindLast(Test test) const;
  template <typename Step>
  void ForEach(Step step);

  std::vector<IzelLinkedWidget*> FItems;
  std::unordered_set<const TZWDeShapeBase*> FMembers;
  // This only speeds up FindWidgetByID. It may be outdated, because the identifier of a widget can
  // change while it is in the list.
  std::unordered_map<uint32_t, TZWDeShapeBase*> FLastByID;
};

}  // namespace orv
