#include "game/services/resources/WordFilter.h"

#include "engine/base/Utf8.h"

namespace game::resources
{

// Brackets and signs that imitate the game's own marks, and strokes and rare characters that nobody can read or type.
static constexpr std::u32string_view CHARACTERS =
    U"()（）[]［］【】{}｛｝<>＜＞《》〈〉「」『』〔〕〖〗㊣㈱卍卐※№℡™®〇〆〡〢〣〤〥〦〧〨〩"
    U"丨丶丿乀乁乚乛亅亠冂冖冫凵勹匚匸卩厶囗夂夊宀屮巛幺廴廾弋彐彡彳攴灬爿疒癶禸糸罒艹虍襾讠豸辶釆隹髟鬯鬲黹黾鼡龠"
    U"丅丄丆丌丒丗丠両丣亊亍亖亝亪亯仈仒";

static constexpr std::string_view WORDS =
    // staff
    "客服 客服中心 官方客服 在线客服 专属客服 官方 官网 运营 运营商 策划 开发者 开发组 制作人 制作组 测试员 测试组 管理员 管理组 "
    "版主 巡查员 监察员 主持人 工作人员 内部人员 技术支持 "
    // the system
    "系统 系统消息 系统公告 系统通知 系统邮件 系统奖励 服务器 停服 维护 更新公告 封号 解封 禁言 冻结 安全中心 身份验证 验证码 密码 "
    // shops and trade
    "商城 商店 充值 充值中心 代充 返利 点卡 点券 折扣 刷钻 刷金 刷级 代练 代打 收号 卖号 买号 线下交易 担保交易 "
    // mail, gifts and notices
    "邮件 邮箱 礼包 礼包码 兑换码 激活码 领奖 中奖 中奖通知 抽奖 免费领取 福利 补偿 公告 通知 全服公告 活动奖励 排行奖励 全服奖励 "
    "官方活动领奖处 加群免费领取内部礼包 "
    // contacts
    "加群 群号 交流群 玩家群 福利群 内部群 联系方式 联系电话 手机号 电话 热线 私聊 加好友 网址 链接 扫码 二维码 "
    // what the law or good manners forbid
    "外挂 脚本 加速器 私服 盗号 木马 作弊 诈骗 骗子 赌博 赌场 博彩 彩票 色情 毒品 枪支 炸弹 办证 假钞 高利贷 裸聊 "
    // the same in Latin letters
    "超级游戏管理员 GM Gm gM gm Admin ADMIN admin System SYSTEM system Server SERVER server Official OFFICIAL official "
    "Support SUPPORT support Master MASTER master Notice NOTICE notice www WWW http HTTP .com .COM .cn .CN .net .NET ";

// Words of two characters each, one after another. They are also refused with up to three blanks between the two characters.
static constexpr std::u32string_view SPACED =
    U"客服官方官网运营策划系统管理版主公告通知商城商店充值代充返利点卡折扣刷钻刷金代练代打收号卖号买号邮件礼包领奖中奖抽奖福利补偿"
    U"加群群号电话扫码外挂脚本私服盗号木马赌博彩票密码";

const std::vector<std::string>& reservedWords()
{
    static const std::vector<std::string> all = [] {
        std::vector<std::string> words;
        for (const char32_t c : CHARACTERS) words.push_back(engine::toUtf8({&c, 1}));
        for (size_t from = 0, end; (end = WORDS.find(' ', from)) != WORDS.npos; from = end + 1)
            words.emplace_back(WORDS.substr(from, end - from));
        for (size_t i = 0; i < SPACED.size(); i += 2)
            for (size_t blanks = 1; blanks <= 3; ++blanks)
                words.push_back(engine::toUtf8(SPACED.substr(i, 1)) + std::string(blanks, ' ') + engine::toUtf8(SPACED.substr(i + 1, 1)));
        return words;
    }();
    return all;
}

}
