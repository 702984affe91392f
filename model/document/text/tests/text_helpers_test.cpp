#include "model/document/text/lines_enumerator.h"
#include "model/document/text/text_helper.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

TEST(TextHelper, TellsRightToLeftScripts) {
  const std::pair<QString, bool> cases[] = {{"", false},         {"abc", false},
                                            {"a \u05D0", true},  {"a \u0627", true},
                                            {"1 \u0627", false}, {"1 \u0627 \u05D0", true}};
  for (const auto& [text, expected] : cases)
    EXPECT_EQ(TzelTextHelper::IsRightToLeftString(text), expected) << text.toStdString();
}

TEST(TextLines, AreCountedWithoutTheOtherChildren) {
  const auto text = MakeShape<TzelPackage>();
  for (const bool isLine : {false, true, false, true, false})
    text->Add(isLine ? CreateSample<TSampleObject>() : CreateSample<TSampleWidget>());

  QStringList walk;
  for (TTextLinesEnumerator<TSampleObject> lines(*text); lines.MoveNext();) {
    EXPECT_EQ(lines.Current(), text->GetItem(lines.Index()));
    walk += QString("%1/%2%3%4")
                .arg(lines.Index())
                .arg(lines.TextIndex())
                .arg(lines.IsFirst() ? " first" : "", lines.IsLast() ? " last" : "");
  }
  EXPECT_EQ(walk.join(", "), "1/0 first, 3/1 last");

  TTextLinesEnumerator<TSampleObject> stopped(*text);
  stopped.Break = true;
  EXPECT_FALSE(stopped.MoveNext());
}

}  // namespace
}  // namespace orv::testing
