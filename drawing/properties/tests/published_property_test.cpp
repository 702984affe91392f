#include "drawing/properties/published_property.h"

#include <gtest/gtest.h>

namespace orv {
namespace {

enum class Side { Left, Right };
constexpr const char* kSides[] = {"Left", "Right"};

class Inner : public TPublisher {
 public:
  int Depth() const { return 3; }
  const TPropertyTable& Published() const override {
    static constexpr TPublishedProperty kProperties[] = {
        Publish<&Inner::Depth>("Depth", "Integer")};
    static constexpr TPropertyTable kTable{"TInner", kProperties};
    return kTable;
  }
};

class Box : public TPublisher {
 public:
  float Width() const { return FWidth; }
  void SetWidth(float value) { FWidth = value; }
  const QString& Name() const { return FName; }
  void SetName(const QString& value) { FName = value; }
  Side Handle() const { return FHandle; }
  void SetHandle(Side value) { FHandle = value; }
  bool Open() const { return FOpen; }
  void SetOpen(bool value) { FOpen = value; }
  TSet<Side> Locks() const { return FLocks; }
  void SetLocks(TSet<Side> value) { FLocks = value; }
  Inner& Content() { return FContent; }

  const TPropertyTable& Published() const override {
    static constexpr TPublishedProperty kProperties[] = {
        Publish<&Box::Width, &Box::SetWidth>("Width", "Single", "Layout"),
        Publish<&Box::Name, &Box::SetName>("Name", "string"),
        Publish<&Box::Handle, &Box::SetHandle>("Handle", "TSide", "", kSides),
        Publish<&Box::Open, &Box::SetOpen>("Open", "Boolean", "", kBooleanNames),
        Publish<&Box::Locks, &Box::SetLocks>("Locks", "TSides", "", kSides),
        Publish<&Box::Content>("Content", "TInner"),
    };
    static constexpr TPropertyTable kTable{"TBox", kProperties};
    return kTable;
  }

 private:
  float FWidth = 0.2f;
  QString FName = "box";
  Side FHandle = Side::Left;
  bool FOpen = false;
  TSet<Side> FLocks;
  Inner FContent;
};

class ColoredBox : public Box {
 public:
  TColor Color() const { return FColor; }
  void SetColor(TColor value) { FColor = value; }
  const TPropertyTable& Published() const override {
    static constexpr TPublishedProperty kProperties[] = {
        Publish<&ColoredBox::Color, &ColoredBox::SetColor>("Color", "TColor")};
    static const TPropertyTable kTable{"TColoredBox", kProperties, &Box::Published()};
    return kTable;
  }

 private:
  TColor FColor = clNone;
};

TEST(PublishedProperties, AreReadAndWrittenAsText) {
  ColoredBox box;
  const auto text = [&](const char* name) {
    return box.Published().Find(QString(name))->Text(box);
  };
  const auto set = [&](const char* name, const char* value) {
    return box.Published().Find(QString(name))->SetText(box, value);
  };
  struct {
    const char* Name;
    const char* Before;
    const char* Written;
    const char* After;
  } const cases[] = {
      {"Width", "0.200000002980232", "2.5", "2.5"},
      {"NAME", "box", "a, b", "a, b"},
      {"Handle", "Left", "right", "Right"},
      {"Open", "False", "true", "True"},
      {"Locks", "[]", "[Right, up,left]", "[Left,Right]"},
      {"Color", "536870911", "-16777208", "-16777208"},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(text(c.Name), c.Before);
    EXPECT_TRUE(set(c.Name, c.Written));
    EXPECT_EQ(text(c.Name), c.After);
  }
  EXPECT_EQ(box.Color(), clWindowText);
  // A text that is no valid value changes nothing.
  EXPECT_FALSE(set("Width", "wide"));
  EXPECT_FALSE(set("Handle", "up"));
  EXPECT_FALSE(set("Content", "x"));
  EXPECT_EQ(text("Content"), "(TInner)");
  EXPECT_EQ(box.Width(), 2.5f);
}

TEST(PublishedProperties, ContinueThoseOfTheBase) {
  const ColoredBox box;
  QStringList names;
  for (const TPublishedProperty* property : box.Published().All()) names += property->Name;
  EXPECT_EQ(names.join(' '), "Color Content Handle Locks Name Open Width");
  EXPECT_EQ(box.Published().Find(u"depth"), nullptr);
}

}  // namespace
}  // namespace orv
