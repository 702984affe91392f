#include "plugins/designer/properties/text/text_frame_dialog.h"

#include <QBoxLayout>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QPainter>
#include <QPushButton>

#include "common/text/translate.h"
#include "packages/framework/binder/binder.h"
#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {
namespace {

class TFramePreview : public QWidget {
 public:
  explicit TFramePreview(const TBinder<TzelTextFrame>& fields) : FFields(fields) {
    setFixedSize(kText.grownBy({kWidest, kHighest, kWidest, kHighest}));
  }

 protected:
  void paintEvent(QPaintEvent*) override {
    TzelTextFrame frame;
    FFields.StoreAll(frame);
    const QMargins margins(
        std::min(kWidest, qRound(frame.Left)), std::min(kHighest, qRound(frame.Up)),
        std::min(kWidest, qRound(frame.Right)), std::min(kHighest, qRound(frame.Down)));
    QPainter painter(this);
    painter.fillRect(QRect({}, kText.grownBy(margins)), Qt::black);
    QFont font;
    font.setPixelSize(22);
    painter.setFont(font);
    painter.setPen(Qt::white);
    painter.drawText(QRect({margins.left(), margins.top()}, kText), Qt::AlignCenter,
                     Tr("Framesize"));
  }

 private:
  static constexpr QSize kText{128, 35};
  static constexpr int kWidest = 25;
  static constexpr int kHighest = 35;

  const TBinder<TzelTextFrame>& FFields;
};

class TfrmTextFrame : public TfrmBaseDialog {
 public:
  TfrmTextFrame(QWidget* owner, TAlignment alignment, const TzelTextFrame& frame)
      : TfrmBaseDialog("frmTextFrame", N_("Text frame"), owner), FTextAlignment(alignment) {
    auto* const row = new QHBoxLayout;
    Content().addLayout(row);
    AddFields(AddFormGroup(*row, N_("Frame")));
    AddFormGroup(*row, N_("Sample preview")).addRow(FPreview);
    Buttons().addButton(MakePushButton(N_("Reset"), "", [this] { Show({}); }),
                        QDialogButtonBox::ResetRole);
    FRight->SetEnabled(alignment == TAlignment::taLeftJustify);
    Show(frame);
    UseFixedSize();
    AssignMnemonics(*this);
  }

  void GetFrame(TzelTextFrame& frame) const { FBinder.StoreAll(frame); }

 private:
  void AddFields(QFormLayout& form) {
    const auto margin = controls::Length({0, 99.9, 2});
    const auto redraw = [this] { FPreview->update(); };
    const auto leftEdited = [this] {
      if (FTextAlignment == TAlignment::taCenter) FRight->Set(FLeft->Value<double>());
      FPreview->update();
    };
    FBinder.Add(
        form,
        {{N_("Upward"), margin, &TzelTextFrame::Up, {.OnEdit = redraw}},
         {N_("Downward"), margin, &TzelTextFrame::Down, {.OnEdit = redraw}},
         {N_("Leftward"), margin, &TzelTextFrame::Left, {.Field = &FLeft, .OnEdit = leftEdited}},
         {N_("Rightward"), margin, &TzelTextFrame::Right, {.Field = &FRight, .OnEdit = redraw}}});
  }

  void Show(TzelTextFrame frame) {
    if (FTextAlignment == TAlignment::taRightJustify) frame.Right = 0;
    FBinder.Load(frame);
    FPreview->update();
  }

  const TAlignment FTextAlignment;
  TBinder<TzelTextFrame> FBinder;
  TFramePreview* FPreview = new TFramePreview(FBinder);
  TFormField* FLeft = nullptr;
  TFormField* FRight = nullptr;
};

}  // namespace

TModalResult ShowTextFrameDlg(QWidget* owner, TAlignment alignment, TzelTextFrame& frame) {
  TfrmTextFrame dialog(owner, alignment, frame);
  const TModalResult result = dialog.ShowModal();
  if (result == TModalResult::mrOk) dialog.GetFrame(frame);
  return result;
}

}  // namespace orv
