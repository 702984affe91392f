#include "packages/framework/binder/binder.h"

#include <gmock/gmock.h>

#include <QCheckBox>
#include <QTest>
#include <QVBoxLayout>

#include "common/testing/print_qt.h"
#include "drawing/styles/shape_pen.h"

namespace orv {
namespace {

using ::testing::ElementsAre;

// An object with values that the controls cannot show exactly.
struct TSubject {
  float Width() const { return FWidth; }
  void SetWidth(float value) {
    FWidth = value;
    Written.push_back("width");
  }

  float FWidth = 12.3456f;
  int Count = 500;
  bool IsSquare = false;
  QString Code = "longer than four";
  QString Lines = "a\nb\u00A0c";
  QString Font = "No Such Face";
  TColor Color = clBtnFace;
  TPenStyle Style = TPenStyle::psInsideFrame;
  bool HasCount = true;
  std::vector<std::string> Written;

  bool operator==(const TSubject&) const = default;
};

class Binder : public ::testing::Test {
 protected:
  Binder() {
    const auto setCount = [](TSubject& subject, int value) {
      subject.Count = value;
      subject.Written.push_back("count");
    };
    FBinder.Add(
        AddFormGroup(*new QVBoxLayout(&FWindow), "Group"),
        {
            {"Width",
             controls::Length({1, 500, 1}),
             {&TSubject::Width, &TSubject::SetWidth},
             {.Field = &FWidth}},
            {"Count",
             controls::Number({0, 99}),
             {&TSubject::Count, setCount},
             {.Field = &FCount, .AppliesTo = &TSubject::HasCount, .StoreOrder = -1}},
            {"Square",
             controls::Check(),
             &TSubject::IsSquare,
             {.Field = &FSquare, .OnEdit = [this] { FCount->Set(99); }}},
            {"Code", controls::Text(4), &TSubject::Code},
            {"Lines", controls::Memo(), &TSubject::Lines, {.OnEdit = [] { ADD_FAILURE(); }}},
            {"Font", controls::FontName(), &TSubject::Font},
            {"Color", controls::Color(), &TSubject::Color},
            {"Style", controls::PenStyle(), &TSubject::Style},
        });
    FWindow.show();
  }

  void Type(TFormField& field, const char* text) {
    field.Control<TzelSpinEdit>().selectAll();
    QTest::keyClicks(&field.Control(), text);
  }

  QWidget FWindow;
  TBinder<TSubject> FBinder;
  TFormField *FWidth, *FCount, *FSquare;
  TSubject FSubject;
};

TEST_F(Binder, UntouchedFieldsWriteNothingInEitherUnit) {
  FBinder.Load(FSubject);
  FBinder.ShowInches(true);
  EXPECT_EQ(FWidth->Control<TzelSpinEdit>().text(), QLocale().toString(0.486) + " in");
  FWidth->Control<TzelSpinEdit>().interpretText();
  FBinder.ShowInches(false);
  EXPECT_FALSE(FBinder.IsTouched());
  FBinder.Store(FSubject);
  EXPECT_EQ(FSubject, TSubject());
}

TEST_F(Binder, WritesWhatUserAndCouplingsTouchedInTheirOrder) {
  FBinder.ShowInches(true);
  FBinder.Load(FSubject);
  Type(*FWidth, "2");
  FSquare->Control<QCheckBox>().click();
  FBinder.Store(FSubject);
  EXPECT_THAT(FSubject.Written, ElementsAre("count", "width"));
  EXPECT_FLOAT_EQ(FSubject.Width(), 50.8f);
  EXPECT_EQ(FSubject.Count, 99);
  EXPECT_TRUE(FSubject.IsSquare);

  FBinder.Load(FSubject);
  EXPECT_FALSE(FBinder.IsTouched());
}

TEST_F(Binder, ANewSubjectGetsEveryFieldThatAppliesWithItsExactValue) {
  FSubject.HasCount = false;
  FBinder.Load(FSubject);
  EXPECT_FALSE(FCount->Control().isVisible());
  TSubject fresh{
      .FWidth = 0, .Count = 7, .Code = {}, .Lines = {}, .Font = {}, .Color = clRed, .Style = {}};
  FBinder.StoreAll(fresh);
  EXPECT_EQ(fresh, (TSubject{.Count = 7, .Lines = "a\r\nb\u00A0c", .Written = {"width"}}));
}

}  // namespace
}  // namespace orv
