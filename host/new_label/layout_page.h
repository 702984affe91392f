// The wizard's page on which the sizes and names of a new label are typed in.
#pragma once

#include <QWidget>

#include "host/new_label/label_sizes.h"
#include "packages/framework/binder/binder.h"

namespace orv {

class TPageDiagram;

class TLayoutPage : public QWidget {
 public:
  // The page takes the unit and the texts from `layout`.
  TLayoutPage(const TzelLayoutProperties& layout, const TLabelSizes& sizes);

  TLabelSizes Sizes() const;
  void Fill(TzelLayoutProperties& layout) const;

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void AddGeneral(QBoxLayout& column);
  void AddSizes(QBoxLayout& column);
  void ShowUnit();
  void FitPaper();
  void ShowSizes();

  TBinder<TzelLayoutProperties> FGeneral;
  TBinder<TLabelSizes> FSizes;
  TFormField *FUnit, *FOrientation;
  TFormField *FLabelWidth, *FLabelHeight, *FPaperWidth, *FPaperHeight, *FHorizontalGap;
  TFormField *FMarginLeft, *FMarginTop;
  TPageDiagram* FDiagram;
};

}  // namespace orv
