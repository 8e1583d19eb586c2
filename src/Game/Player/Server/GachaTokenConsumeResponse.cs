namespace srv;

public class GachaTokenConsumeResponse : PlayerStatusResponse
{
    public string giftId = "";
    public GachaGiftItem[] giftItems = [];
}
