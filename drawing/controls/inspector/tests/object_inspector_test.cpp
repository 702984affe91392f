#include "drawing/controls/inspector/access/object_inspector.h"

#include <gtest/gtest.h>

#include "common/testing/print_qt.h"
#include "drawing/controls/inspector/tests/sample_object.h"

namespace orv {
namespace {

QString Listed(const TCategoryList& categories) {
  QStringList words;
  for (int i = 0; i < categories.Count(); ++i) {
    words += categories.GetCategories(i) + ':';
    for (int j = 0; j < categories.GetPropInfoItemsCount(i); ++j)
      words += categories.GetPropertyName(i, j);
  }
  return words.join(' ');
}

TEST(ObjectInspector, SortsWhatItsFiltersLetThroughIntoCategories) {
  testing::TCrate crate;
  TMObjectInspector inspector;
  inspector.Filter = {TTypeKind::tkInteger, TTypeKind::tkFloat};
  inspector.SetComponent(&crate);
  EXPECT_EQ(Listed(inspector.Categories()),
            "Barcode: Count Serial layout: Width Miscellaneous: Color Writes");
  EXPECT_THROW(inspector.Categories().GetPropInfoItems(1, 1), EzelInspectorException);

  TPropInfoList all(crate, kAllTypeKinds);
  all.Intersect(inspector.Properties());
  EXPECT_EQ(all.Count(), 5);

  inspector.OnBeforeEvalProperty = [](auto& p, bool& show) { show = !IsNamed(p, "width"); };
  inspector.OnBeforeAddCategory = [](auto& name, bool& canAdd) { canAdd = name != "Barcode"; };
  inspector.SetComponent(&crate);
  EXPECT_EQ(Listed(inspector.Categories()), "Miscellaneous: Color Writes");
}

TEST(ObjectInspector, WritesOnlyTextsThatAreValues) {
  const struct {
    QLocale::Language Language;
    QString Name, Written, Read;
  } cases[] = {{QLocale::English, "width", "12,5", "2.345"},
               {QLocale::German, "Width", "12,5", "12,5"},
               {QLocale::English, "Count", "abc", "0"},
               {QLocale::English, "Count", "", "200"},
               {QLocale::English, "Count", "256", "200"},
               {QLocale::English, "Count", "-1", "200"},
               {QLocale::English, "Serial", "18446744073709551615", "18446744073709551615"},
               {QLocale::English, "Handle", "RIGHT", "Right"},
               {QLocale::English, "Handle", "Up", "Left"},
               {QLocale::English, "Locks", "[ left , Up ]", "[Left]"},
               {QLocale::English, "Name", "taken", "crate"}};
  for (const auto& c : cases) {
    const testing::TLocaleInUse locale(c.Language);
    testing::TCrate crate;
    TMObjectInspector inspector;
    inspector.SetComponent(&crate);
    bool refused = false;
    inspector.OnException = [&](auto&) { refused = true; };
    EXPECT_TRUE(inspector.SetPropertyValue(c.Name, c.Written));
    EXPECT_EQ(inspector.GetPropertyValue(c.Name), c.Read) << c.Written.toStdString();
    EXPECT_EQ(refused, c.Written == "taken");
  }
}

}  // namespace
}  // namespace orv
