// The sizes that the user types for a new label, in millimetres. They are remembered for the next.
#pragma once

namespace orv {

class TFormStorage;
class TzelLayoutProperties;

struct TLabelSizes {
  int Columns = 1;
  double LabelWidth = 100;
  double LabelHeight = 50;
  double PaperWidth = 102;
  double PaperHeight = 53;
  double MarginLeft = 0;
  double MarginTop = 0;
  double Gap = 3;
  double HorizontalGap = 0;

  // The paper of one label is the label and its gaps. A single column has no gap beside it.
  void FitPaper();

  void Load(const TFormStorage& storage);
  void Save(TFormStorage& storage) const;
  void Fill(TzelLayoutProperties& layout) const;
};

}  // namespace orv
