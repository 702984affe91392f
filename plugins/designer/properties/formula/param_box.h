// The editor for one operand of a formula's step, with the operand's name. Each edit changes the
// operand at once.
#pragma once

#include <QWidget>
#include <functional>

namespace orv {

class TSourceLinker;
class TzelOperandItem;

class TzelParamBox : public QWidget {
 public:
  TzelParamBox(TzelOperandItem& operand, TSourceLinker& linker);

  // Shows the operand's current value, unless the user is typing in the box.
  void DoStateChange() { FShow(); }
  // Hides the box, and makes it leave its operand alone, which may now be destroyed. The list
  // deletes the widgets of its rows only later.
  void Retire();

  std::function<void()> OnEdit;

 private:
  QWidget* MakeEditor(TSourceLinker& linker);
  QWidget* MakePreviousResult();
  QWidget* MakeStandardEdit(TSourceLinker& linker);
  QWidget* MakePlainEdit();
  QWidget* MakeSpinEdit();
  QWidget* MakeLookup();
  void Commit(const QVariant& value);

  TzelOperandItem& FOperandItem;
  std::function<void()> FShow;
};

}  // namespace orv
