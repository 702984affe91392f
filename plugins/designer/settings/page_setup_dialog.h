// The dialog for the size of label and paper, and for the label's name, orientation and country.
#pragma once

#include "model/document/settings/layout_properties.h"
#include "packages/framework/binder/binder.h"
#include "packages/framework/page/page_geometry.h"
#include "plugins/designer/base/base_dialog.h"

namespace orv {

class TPageDiagram;

class TfrmPageSetupDlg : public TfrmBaseDialog {
 public:
  // Shows the layout, and changes it on OK.
  TfrmPageSetupDlg(QWidget* parent, TzelLayoutProperties& layout);

  static TModalResult ShowPageSetupDlg(QWidget* parent, TzelLayoutProperties& layout);

 protected:
  bool OnOKButtonClick() override;

 private:
  using TLayout = TzelLayoutProperties;
  using TCoupling = void (TPageGeometry::*)();

  void AddGeneral(QFormLayout& form);
  void AddSizes(QBoxLayout& column);
  TPageGeometry Geometry() const;
  // Makes the edit handler of a field. The handler applies `rule`, and shows the resulting `value`
  // in the field `follower`.
  std::function<void()> Couple(TCoupling rule, TFormField*& follower, double TPageGeometry::*value);
  void UseUnit(TzelMeasuringUnit unit);
  void UnitChanged();
  // Brings the diagram and the fields' looks up to date.
  void DisplayLabel();

  TzelLayoutProperties& FLayout;
  TBinder<TLayout> FBinder;
  TPageDiagram* FDiagram;
  TFormField* FUnit = nullptr;
  TFormField* FOrientation = nullptr;
  TFormField* FColumns = nullptr;
  TFormField* FLabelWidth = nullptr;
  TFormField* FLabelHeight = nullptr;
  TFormField* FPaperWidth = nullptr;
  TFormField* FPaperHeight = nullptr;
  TFormField* FGap = nullptr;
  TFormField* FHorizontalGap = nullptr;
  TFormField* FStartLeft = nullptr;
  TFormField* FStartTop = nullptr;
};

}  // namespace orv
