// The editor of one operand of a formula's step, with its name. Every edit goes into the operand at
// once.
#pragma once

#include <QWidget>
#include <functional>

namespace orv {

class TSourceLinker;
class TzelOperandItem;

class TzelParamBox : public QWidget {
 public:
  TzelParamBox(TzelOperandItem& operand, TSourceLinker& linker);

  // Shows what the operand holds now, unless the user is typing it.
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
